/** What screens hand over: a text that reads as a number is one. */
type Given = number | string | null | undefined
/** A given number stays a number; only what is missing gives null. */
type Result<Value extends Given> = Value extends number ? number : number | null

/**
 * Blank text is sorted out first because `Number` makes 0 of it. NaN counts as missing, but
 * infinite values pass.
 */
function read(value: Given): number | null {
  if (value === null || value === undefined || (typeof value === 'string' && !value.trim())) return null
  const number = Number(value)
  return Number.isNaN(number) ? null : number
}

/**
 * Wraps bare arithmetic so that it takes numbers or text and passes on what is missing as null.
 * The class calls this helper and the two below while its static fields are being set up, so they
 * must stand above it.
 */
const converting =
  (convert: (value: number) => number) =>
  <Value extends Given>(value: Value): Result<Value> => {
    const number = read(value)
    return (number === null ? null : convert(number)) as Result<Value>
  }

type ToWhole = (value: number) => number

/**
 * Shifts the wanted digits before the decimal point, makes the number whole and shifts back. The
 * given function decides the direction.
 */
const toFractionDigits =
  (toWhole: ToWhole) =>
  <Value extends Given, Digits extends Given>(value: Value, fractionDigits: Digits): Result<Value | Digits> => {
    const [number, digits] = [read(value), read(fractionDigits)]
    if (number === null || digits === null) return null as Result<Value | Digits>
    // A count with a fraction is cut down, so 1.9 means one digit. For -2 the factor is 0.01:
    // 1234.5678 becomes 12.35, then 12, then 1200.
    const factor = 10 ** Math.floor(digits)
    return toWhole(number * factor) / factor
  }

/**
 * Keeps so many digits in all, wherever the decimal point stands.
 */
const toTotalDigits =
  (toWhole: ToWhole) =>
  (value: Given, totalDigits: Given): number | null => {
    const [number, digits] = [read(value), read(totalDigits)]
    if (number === null || digits === null || digits < 1) return null
    // The factor is the place value of the last digit kept. 123456 has six digits; with two wanted
    // it is 10 ** 4, and 12.3456 becomes 12, then 120000. The class is looked up only when this
    // runs, after it has been defined.
    const factor = 10 ** (UnitConvertUtil.numberOfDigits(number) - Math.floor(digits))
    return toWhole(number / factor) * factor
  }

/**
 * Between the metric units in which everything is kept and those of the user. The watch does the same arithmetic, so
 * nothing is corrected between the steps, and halves go up: -2.5 becomes -2.
 */
export class UnitConvertUtil {
  /**
   * Metres in one mile, so metres are divided by it. Most names here read the other way round; go
   * by the value before choosing between * and /.
   */
  static readonly ONE_MILE_PER_METER = 1609.344
  static readonly ONE_FEET_PER_METER = 0.3048
  /** The watch's own pound, a little heavier than the international one. */
  static readonly ONE_POUND_PER_KILOGRAM = 29727 / 65535
  static readonly ONE_INCH_PER_CENTIMETER = 2.54
  static readonly ONE_FEET_PER_INCH = 12
  static readonly ONE_KILOMATER_PER_METER = 1000
  static readonly ONE_CENTIMETER_PER_METER = 0.01
  /**
   * Yards in one metre. Unlike with miles and feet, metres are multiplied by it.
   */
  static readonly ONE_METER_PER_YARD = 1 / 0.9144
  /** The watch's own factor too. */
  static readonly ONE_HPA_PER_INHG = (100 * 64) / 216728
  static readonly ONE_SECOND_PER_CENTISECOND = 100
  /**
   * Centiseconds in one minute, 60 * 100.
   */
  static readonly ONE_MINUTES_PER_CENTISECOND = 6000

  static readonly convertMeterToYard = converting((meters) => meters * UnitConvertUtil.ONE_METER_PER_YARD)
  static readonly convertYardToMeter = converting((yards) => yards / UnitConvertUtil.ONE_METER_PER_YARD)
  static readonly convertMeterToKirometer = converting((meters) => meters / UnitConvertUtil.ONE_KILOMATER_PER_METER)
  static readonly convertKirometerToMeter = converting((km) => km * UnitConvertUtil.ONE_KILOMATER_PER_METER)
  static readonly convertCentimeterToMeter = converting((cm) => cm * UnitConvertUtil.ONE_CENTIMETER_PER_METER)
  static readonly convertMeterToMile = converting((meters) => meters / UnitConvertUtil.ONE_MILE_PER_METER)
  static readonly convertMileToMeter = converting((miles) => miles * UnitConvertUtil.ONE_MILE_PER_METER)
  static readonly convertMeterToFeet = converting((meters) => meters / UnitConvertUtil.ONE_FEET_PER_METER)
  static readonly convertFeetToMeter = converting((feet) => feet * UnitConvertUtil.ONE_FEET_PER_METER)
  static readonly convertKirogramToPound = converting((kg) => kg / UnitConvertUtil.ONE_POUND_PER_KILOGRAM)
  static readonly convertPoundToKirogram = converting((pounds) => pounds * UnitConvertUtil.ONE_POUND_PER_KILOGRAM)
  static readonly convertCentimeterToInch = converting((cm) => cm / UnitConvertUtil.ONE_INCH_PER_CENTIMETER)
  static readonly convertInchToCentimeter = converting((inches) => inches * UnitConvertUtil.ONE_INCH_PER_CENTIMETER)

  /**
   * A pace is time per distance, so it grows with the longer unit: 300 per kilometre is 482.8032
   * per mile.
   */
  static readonly convertPaceKirometerToMile = converting(
    (pace) => (pace * UnitConvertUtil.ONE_MILE_PER_METER) / UnitConvertUtil.ONE_KILOMATER_PER_METER,
  )
  static readonly convertPaceMileToKirometer = converting(
    (pace) => (pace / UnitConvertUtil.ONE_MILE_PER_METER) * UnitConvertUtil.ONE_KILOMATER_PER_METER,
  )
  /**
   * Divides where the distance multiplies: a yard is shorter than a metre and takes less time,
   * 91.44 instead of 100.
   */
  static readonly convertPaceMeterToYard = converting((pace) => pace / UnitConvertUtil.ONE_METER_PER_YARD)
  static readonly convertPaceYardToMeter = converting((pace) => pace * UnitConvertUtil.ONE_METER_PER_YARD)

  /**
   * The fraction is worked out first, and its rounding error stays in the result: 99.9 gives
   * 211.82000000000002.
   */
  static readonly convertTemperatureCelsiusToFahrenheit = converting((celsius) => (9 / 5) * celsius + 32)
  static readonly convertTemperatureFahrenheitToCelsius = converting((fahrenheit) => (5 / 9) * (fahrenheit - 32))
  static readonly convertPressureInchOfMercuryToHectopascal = converting(
    (inches) => inches / UnitConvertUtil.ONE_HPA_PER_INHG,
  )
  static readonly convertPressureHectopascalToInchOfMercury = converting(
    (hectopascals) => hectopascals * UnitConvertUtil.ONE_HPA_PER_INHG,
  )

  static readonly convertSecondToCentisecond = converting((s) => s * UnitConvertUtil.ONE_SECOND_PER_CENTISECOND)
  static readonly convertCentisecondToSecond = converting((cs) => cs / UnitConvertUtil.ONE_SECOND_PER_CENTISECOND)
  static readonly convertMinutesToCentisecond = converting((min) => min * UnitConvertUtil.ONE_MINUTES_PER_CENTISECOND)
  static readonly convertCentisecondToMinutes = converting((cs) => cs / UnitConvertUtil.ONE_MINUTES_PER_CENTISECOND)
  static readonly convertSecondToMinute = converting((seconds) => seconds / 60)
  static readonly convertMinuteToSecond = converting((minutes) => minutes * 60)

  static convertCentimeterToFeetInch(centimeters: Given): { ft: number; in: number } | null {
    const exact = UnitConvertUtil.convertCentimeterToInch(centimeters)
    if (exact === null) return null
    // Rounded before the split, so that a carry reaches the feet. Rounding the rest afterwards
    // could give 5 ft 12 for 182 cm.
    const inches = Math.round(exact)
    const ft = Math.floor(inches / UnitConvertUtil.ONE_FEET_PER_INCH)
    return { ft, in: inches - ft * UnitConvertUtil.ONE_FEET_PER_INCH }
  }

  /** One of the two may be missing and counts as zero. */
  static convertFeetInchToCentimeter(feet: Given, inches: Given): number | null {
    const [ft, inch] = [read(feet), read(inches)]
    // Blank text counts as missing too, so two empty fields give null and not a height of 0.
    if (ft === null && inch === null) return null
    return ((ft ?? 0) * UnitConvertUtil.ONE_FEET_PER_INCH + (inch ?? 0)) * UnitConvertUtil.ONE_INCH_PER_CENTIMETER
  }

  /** Negative digits round to tens, hundreds and so on. */
  static readonly roundFractionDigits = toFractionDigits(Math.round)
  /**
   * Goes towards minus infinity and works on the binary value: 0.29 * 100 is slightly less than
   * 29, so two digits give 0.28.
   */
  static readonly floorFractionDigits = toFractionDigits(Math.floor)
  static readonly ceilFractionDigits = toFractionDigits(Math.ceil)

  /**
   * A carry may add a place: 99.95 to three digits is 100.
   */
  static readonly roundTotalDigits = toTotalDigits(Math.round)
  /**
   * Negative numbers move away from zero: -1234 to two digits is -1300.
   */
  static readonly floorTotalDigits = toTotalDigits(Math.floor)
  static readonly ceilTotalDigits = toTotalDigits(Math.ceil)

  /** Those before the decimal point. Below 1 it skips 0 and counts down from -1, so one digit more is kept there. */
  static readonly numberOfDigits = converting((value) => {
    // The logarithm of 0 is minus infinity, which would spoil the factor of the roundings.
    if (value === 0) return 1
    const size = Math.abs(value)
    const digits = Math.log10(size)
    // 0.123 has the logarithm -0.91 and counts as -1. With two digits wanted the factor is 10 **
    // -3, which leaves 0.123 whole.
    if (digits < 0) return Math.floor(digits)
    // Rounding up is enough between powers of ten: 99 has 1.996 and gives 2. An exact power has a
    // whole logarithm and needs one more: 100 gives 2 + 1.
    return Math.ceil(digits) + (size === 10 ** Math.ceil(digits) ? 1 : 0)
  })
}
