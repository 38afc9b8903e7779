/**
 * Reads version text into three numbers and compares them. The order of versionParts carries the
 * comparison: the first part that differs, from major down, decides.
 */
export const versionParts = ['major', 'minor', 'revision'] as const

/** Three whole numbers, read from text such as "4.2" or "04.02.00". */
export class AppVersion {
  readonly major: number
  readonly minor: number
  readonly revision: number

  constructor(versionCode: string) {
    // Missing parts take the defaults, so "" gives 1.0.0; a fourth number is dropped.
    const [major = 1, minor = 0, revision = 0] = (versionCode.match(/\d+/g) ?? []).map(Number)
    this.major = major
    this.minor = minor
    this.revision = revision
  }

  isBefore(other: AppVersion): boolean {
    // Numbers are compared, not text: 3.9.0 is before 3.10.0. Equal versions leave part undefined
    // and answer false.
    const part = versionParts.find((one) => this[one] !== other[one])
    return part !== undefined && this[part] < other[part]
  }

  get code(): string {
    return `${this.major}.${this.minor}.${this.revision}`
  }
}
