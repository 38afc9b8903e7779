/** What stands in a form's field, as typed or as the field reads it. */
type Value = string | number | boolean | null | undefined

const localPart = "A-Za-z0-9!#$%&'*+/=?^_`{|}~.-"
const domain = '[A-Za-z0-9-]+(?:\\.[A-Za-z0-9-]+)+'

// Forms check at every key, so each pattern reads a text once, however long it is and wherever it fails.
const halfwidth = /^[\u0021-\u007d\s]*$/
const number = /^-?(?:0|[1-9]\d*)(?:\.\d+)?$/
const integer = /^-?\d+$/
const alphanum = /^[A-Za-z0-9]+$/
const email = new RegExp(`^[A-Za-z0-9][\\\\${localPart}]*@${domain}$`)
const globalIdMailAddress = new RegExp(`^[${localPart}]+@${domain}$`)
const globalIdPassword = /^[A-Za-z0-9!#$%&*+=?@_-]+$/
const surrogatePair = /[\ud800-\udbff][\udc00-\udfff]/

const textOf = (value: Value): string => String(value ?? '')

/** An omitted bound is none; null and the empty text are zero. */
const isBetween = (value: Value, least: Value, most: Value): boolean =>
  !(least !== undefined && Number(value) < Number(least)) && !(most !== undefined && Number(value) > Number(most))

/** The checks of forms. An empty field passes those of its characters; only the ones of the account platform turn it down. */
export class ValidationUtil {
  static isEmpty(value: Value): value is null | undefined | '' {
    return textOf(value) === ''
  }

  /** What is no number passes: its form is a check of its own. */
  static isRangeValue(value: Value, minValue?: Value, maxValue?: Value): boolean {
    return isBetween(value, minValue, maxValue)
  }

  static isRangeLength(value: Value, minLength?: Value, maxLength?: Value): boolean {
    return isBetween(textOf(value).length, minLength, maxLength)
  }

  static isDecimal(value: Value, decimalLength: number): boolean {
    const decimals = /\.(\d*)/.exec(textOf(value))
    return !decimals || decimals[1].length <= decimalLength
  }

  static isHalfwidth(value: Value): boolean {
    return halfwidth.test(textOf(value))
  }

  static isNumber(value: Value): boolean {
    return ValidationUtil.isEmpty(value) || number.test(textOf(value))
  }

  static isInteger(value: Value): boolean {
    return ValidationUtil.isEmpty(value) || integer.test(textOf(value))
  }

  static isAlphanum(value: Value): boolean {
    return ValidationUtil.isEmpty(value) || alphanum.test(textOf(value))
  }

  static isEmail(value: Value): boolean {
    return ValidationUtil.isEmpty(value) || email.test(textOf(value))
  }

  /** A field for numbers gives undefined for a text that is none. */
  static isUndefined(value: Value): value is undefined {
    return value === undefined
  }

  static isEmoji(value: Value): boolean {
    return surrogatePair.test(textOf(value))
  }

  static isValidGlobalIdMailAddress(value: Value): boolean {
    return globalIdMailAddress.test(textOf(value))
  }

  static isValidGlobalIdPassword(value: Value): boolean {
    return globalIdPassword.test(textOf(value))
  }

  /** At most the first `offset` units, without half an emoji at the end. */
  static sanitizeForSurrogatePair(text: string, offset: number): string {
    const end = Math.max(offset, 0)
    return text.slice(0, end > 0 && surrogatePair.test(text.slice(end - 1, end + 1)) ? end - 1 : end)
  }
}
