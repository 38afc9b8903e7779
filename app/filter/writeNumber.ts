const formats = new Map<number, Intl.NumberFormat>()

function formatWith(digits: number): Intl.NumberFormat {
  const options = { minimumFractionDigits: digits, maximumFractionDigits: digits, signDisplay: 'negative' } as const
  const format = new Intl.NumberFormat('en-US', options)
  formats.set(digits, format)
  return format
}

/**
 * Halves go up by the digits that somebody would read: 2.55 becomes 2.6, though the number held is a little less. So the
 * format is given the text and not the number.
 */
export function writeNumber(value: number, digits: number): string {
  return (formats.get(digits) ?? formatWith(digits)).format(String(value) as Intl.StringNumericLiteral)
}
