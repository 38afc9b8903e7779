/*
 * Converts temperatures both ways for entry and display, with the unit fixed once at construction.
 */
import { UnitConvertUtil as Convert } from '@/base/UnitConvertUtil'
import { TemperatureId } from '@/domain/entity/constant/settings'
import type { NumberRange } from './entryMessages'

/** Between the degrees Celsius that are kept and those that are typed and shown. */
export class NumberTemperatureStrategy {
  private readonly isFahrenheit: boolean

  constructor(temperatureId: TemperatureId) {
    this.isFahrenheit = temperatureId === TemperatureId.FAHR
  }

  unitString(): string {
    return `STR_WORKOUT_LIST-UNIT-TEMPERATURE-${this.isFahrenheit ? 'F' : 'C'}`
  }

  valueRange(): NumberRange {
    // The Fahrenheit limits are the Celsius ones converted and rounded: 99.9 × 1.8 + 32 = 211.82,
    // hence 211.8.
    return { ...(this.isFahrenheit ? { min: -147.8, max: 211.8 } : { min: -99.9, max: 99.9 }), digits: 1 }
  }

  valueFromCelsiusValue(celsius: number | null): number | null {
    return Convert.roundFractionDigits(
      this.isFahrenheit ? Convert.convertTemperatureCelsiusToFahrenheit(celsius) : celsius,
      1,
    )
  }

  celsiusValueFromValue(value: number | null | undefined): number | null {
    if (!this.isFahrenheit) return value ?? null
    // Three digits keep the typed tenth intact: 70.1 °F is kept as 21.167 and shown as 70.1 again,
    // whereas 21.2 would come back as 70.2.
    return Convert.roundFractionDigits(Convert.convertTemperatureFahrenheitToCelsius(value), 3)
  }
}
