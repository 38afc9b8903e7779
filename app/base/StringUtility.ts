const breakMarker = '\b'

export class StringUtility {
  static cut<Text extends string | null | undefined>(text: Text, by: number, ellipsis = ''): Text | string {
    return text && text.length > by ? text.slice(0, by) + ellipsis : text
  }

  /**
   * Puts invisible markers into a text under edit, at which its lines may break. A marker counts as part of the run that
   * it opens, so all runs but the first hold one unit less of the text.
   */
  static notch<Text extends string | null | undefined>(text: Text, interval: number): Text | string {
    if (!text) return text
    const runs = [text.slice(0, interval)]
    for (let at = interval; at < text.length; at += interval - 1) runs.push(text.slice(at, at + interval - 1))
    return runs.join(breakMarker)
  }

  static restoreNotch<Text extends string | null | undefined>(text: Text): Text | string {
    return text ? text.replaceAll(breakMarker, '') : text
  }

  static splice(text: string, index: number, count: number, inserted: string): string {
    return text.slice(0, index) + inserted + text.slice(index + Math.abs(count))
  }

  /** Kept as the identity of notices: the same text must give the same 32 bits for ever. */
  static hashCode(text: string): number {
    let hash = 0
    for (let at = 0; at < text.length; at++) hash = (Math.imul(31, hash) + text.charCodeAt(at)) | 0
    return hash
  }
}
