/*
 * Static helpers for text, which keep no state. Those that take a `Maybe` accept null and
 * undefined: the checks answer with a boolean, the replacing ones hand the absent text back. The
 * case conversions need a real text.
 */
import type { Maybe } from './Maybe'

export class StringUtil {
  static toCamelCase(this: void, text: string): string {
    const start = text.charAt(0).toLowerCase() + text.slice(1)
    return start.replace(/[-_](.)/gs, (_, next: string) => next.toUpperCase())
  }

  static toSnakeCase(this: void, text: string): string {
    // By way of camel case "user_id" comes back unchanged, and "User" gets no underscore in front.
    return StringUtil.toCamelCase(text).replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`)
  }

  static isBlank(text: Maybe<string>): boolean {
    return !text?.trim()
  }

  static isNotBlank(text: Maybe<string>): boolean {
    return !StringUtil.isBlank(text)
  }

  /** A random identifier of version 4; none to keep a secret with. */
  static uuid(): string {
    // A y becomes 8 to 11, thus 8, 9, a or b, the variant that goes with version 4.
    return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) =>
      Math.floor(place === 'x' ? Math.random() * 16 : 8 + Math.random() * 4).toString(16),
    )
  }

  /** Nothing starts with an empty text here. */
  static startsWith(text: Maybe<string>, target: Maybe<string>): boolean {
    return Boolean(text && target && text.startsWith(target))
  }

  /** Only the first comma. */
  static replaceCommaByPeriod<Given extends Maybe<string>>(text: Given): Given | string {
    return text ? text.replace(',', '.') : text
  }

  static toCapitalize<Given extends Maybe<string>>(text: Given): Given | string {
    return text ? text.charAt(0).toUpperCase() + text.slice(1) : text
  }

  static removeEllipsis<Given extends Maybe<string>>(text: Given): Given | string {
    return text ? text.replace(/\.+$/, '') : text
  }
}
