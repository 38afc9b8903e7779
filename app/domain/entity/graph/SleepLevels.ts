import { BaseDto } from './BaseDto'

/** Level 4 is deep sleep; level 1 and the time awake are shallow sleep. The other levels aren't in use. */
export class SleepLevels extends BaseDto {
  durationL1?: number | null
  durationL2?: number | null
  durationL3?: number | null
  durationL4?: number | null
  awakeDuration?: number | null
}
