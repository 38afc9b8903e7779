import { translate } from '@/base/translation'
import { UnitConvertUtil as Convert } from '@/base/UnitConvertUtil'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { EditType, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { numberMessage, type NumberRange } from './entryMessages'

interface DistanceUnit {
  /** The key of its name. */
  readonly name: string
  readonly ofMeters: (meters: number) => number
  readonly toMeters: (value: number) => number
  /** 999,999 m, in this unit. */
  readonly max: number
  readonly digits: number
}

const asItIs = (meters: number): number => meters
const units = {
  land: {
    metric: {
      name: 'KM',
      ofMeters: Convert.convertMeterToKirometer,
      toMeters: Convert.convertKirometerToMeter,
      max: 999.999,
      digits: 3,
    },
    imperial: {
      name: 'MILE',
      ofMeters: Convert.convertMeterToMile,
      toMeters: Convert.convertMileToMeter,
      max: 621.37,
      digits: 3,
    },
  },
  pool: {
    metric: { name: 'METER', ofMeters: asItIs, toMeters: asItIs, max: 999_999, digits: 0 },
    imperial: {
      name: 'YARD',
      ofMeters: Convert.convertMeterToYard,
      toMeters: Convert.convertYardToMeter,
      max: 1_093_612,
      digits: 0,
    },
  },
}

/** Between the metres that are kept and the distance that is typed and shown, in a pool for instance in yards. */
export class DistanceStrategy {
  private constructor(
    private readonly unit: DistanceUnit,
    readonly event: WorkoutEvent,
    readonly isSwimBasedEvent: boolean,
    readonly editType: EditType,
  ) {}

  static create(
    this: void,
    event: WorkoutEvent,
    unitSystem: UnitSystem,
    isSwimBasedEvent: boolean,
    editType: EditType,
  ): DistanceStrategy {
    // Only a single swim; legs are typed like all others.
    const place = event === WorkoutEvent.POOL_SWIM ? 'pool' : 'land'
    const unit = units[place][unitSystem === UnitSystem.YARDPOND ? 'imperial' : 'metric']
    return new DistanceStrategy(unit, event, isSwimBasedEvent, editType)
  }

  valueFromMeterValue<Value extends number | null | undefined>(meterValue: Value): Value {
    if (typeof meterValue !== 'number') return meterValue
    return Convert.roundFractionDigits(this.unit.ofMeters(meterValue), this.unit.digits) as Value
  }

  meterValueFromValue(value: number | null | undefined): number | null {
    if (typeof value !== 'number' || Number.isNaN(value)) return null
    return this.roundForServer(this.unit.toMeters(value))
  }

  /** Swims are kept more exactly. */
  roundForServer(meterValue: number): number {
    return Convert.roundFractionDigits(meterValue, this.isSwimBasedEvent ? 4 : 0)
  }

  unitString(): string {
    return `STR_EDITTRAININGPLAN-UNIT-${this.unit.name}`
  }

  valueRange(): NumberRange {
    return { min: 0, max: this.unit.max, digits: this.unit.digits }
  }

  isDistanceEditable(): boolean {
    if (this.editType === EditType.INDOOR_BIKE_EDIT) return this.event === WorkoutEvent.INDOOR_BIKE
    return this.editType === EditType.ALL_EDIT
  }

  /** What is wrong with an entry, or null. The number is null where nothing was typed, absent where it is none. */
  validate(distance: number | null | undefined, distanceString: string): string | null {
    if (!this.isDistanceEditable()) return null
    const title = 'STR_WORKOUT_LIST-025'
    if (distance === null) return translate('EMSG_VALIDATION_REQUIRED', { value: translate(title) })
    return numberMessage(title, { value: distance, text: distanceString }, this.valueRange())
  }
}
