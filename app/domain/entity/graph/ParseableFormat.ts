/** A form of date text that `DateUtil` reads. */
export class ParseableFormat {
  static readonly YM = new ParseableFormat('YYYY-MM', '^[0-9]{4}-[0-9]{2}$', true)
  static readonly YMD = new ParseableFormat('YYYY-MM-DD', '^[0-9]{4}-[0-9]{2}-[0-9]{2}$', true)
  static readonly YMDHMS = new ParseableFormat(
    'YYYY-MM-DDTHH:mm:ss',
    '^[0-9]{4}-[0-9]{2}-[0-9]{2}T[0-9]{2}:[0-9]{2}:[0-9]{2}$',
    true,
  )
  static readonly YMDHMS_Z = new ParseableFormat(
    'YYYY-MM-DDTHH:mm:ssZ',
    '^[0-9]{4}-[0-9]{2}-[0-9]{2}T[0-9]{2}:[0-9]{2}:[0-9]{2}Z$',
    false,
  )
  /** A text matches one of them at most. */
  static readonly list = [
    ParseableFormat.YM,
    ParseableFormat.YMD,
    ParseableFormat.YMDHMS,
    ParseableFormat.YMDHMS_Z,
  ] as const

  constructor(
    readonly format: string,
    readonly pattern: string,
    /** Whether the text is clock time, and not universal time. */
    readonly isLocalTime: boolean,
  ) {}
}
