/**
 * Steps and calories of one entry in the lists of `DeviceActivitySimpleData`.
 */
export class DeviceActivitySimpleHourData {
  step!: number
  calorie!: number
}
