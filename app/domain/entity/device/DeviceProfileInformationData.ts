import { DateTime, isoDay } from '@/base/dates'
import { JSONConverter } from '@/base/JSONConverter'
import { dateOf } from './clockMembers'
import type { Sex } from './DeviceDataDefine'

/** The user as the watch knows them. */
export class DeviceProfileInformationData {
  dateOfBirthYear!: number
  dateOfBirthMonth!: number
  dateOfBirthDay!: number
  sex!: Sex
  /** Centimetres and kilograms. */
  height!: number
  weight!: number
  /** When they were set on the watch, in seconds since 2000. */
  heightUpdateAt?: number | null
  weightUpdateAt?: number | null
  heartRateMax!: number
  isHeartRateMax!: boolean
  heartRateRest!: number
  isHeartRateRest!: boolean
  heartRateSetting!: number
  isHeartRateSetting!: boolean

  getDateOfBirthString(): string {
    return isoDay(dateOf(this, 'dateOfBirth'))
  }

  getHeightUpdateAt(): DateTime | null {
    return sinceMillennium(this.heightUpdateAt)
  }

  getWeightUpdateAt(): DateTime | null {
    return sinceMillennium(this.weightUpdateAt)
  }

  clone(): DeviceProfileInformationData {
    return JSONConverter.toObject(new DeviceProfileInformationData(), JSONConverter.toJSON(this))!
  }
}

/** These seconds count by the phone's clock, unlike those of the goals. */
const sinceMillennium = (seconds: number | null | undefined): DateTime | null =>
  typeof seconds === 'number' ? DateTime.local(2000).plus({ seconds }) : null
