import { DateTime, formatDate, localDate, parseDate } from '@/base/dates'
import type { UserInformationData } from '@/domain/entity/account/UserInformationData'
import { BodyConditionWeightData } from '@/domain/entity/appState/BodyConditionWeightData'
import { WEIGHT } from '@/domain/entity/constant/limits'
import { SexId } from '@/domain/entity/constant/settings'
import { Sex } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceProfileInformationData } from '@/domain/entity/device/DeviceProfileInformationData'
import type { WellnessBasicInformationData } from '@/domain/entity/wellness/WellnessBasicInformationData'

/** The user's profile as the web or the phone's database keeps it. */
export interface WebProfileInformationData {
  userInfo: UserInformationData
  /** The latest one. */
  bodyConditionWeight?: BodyConditionWeightData | null
}

/** Who the user is doesn't change on the watch; only the weight does. */
export function tellUser(
  profile: DeviceProfileInformationData,
  { dateOfBirth, sex }: UserInformationData,
  { height }: WellnessBasicInformationData,
): void {
  const birth = parseDate(dateOfBirth)
  if (birth) {
    profile.dateOfBirthYear = birth.year
    profile.dateOfBirthMonth = birth.month
    profile.dateOfBirthDay = birth.day
  }
  profile.sex = sex === SexId.FEMALE ? Sex.FEMALE : Sex.MALE
  profile.height = height ?? profile.height
}

/** The weight that the user has entered on the watch since the stored one was measured, or null. */
export function findNewerWeight(
  profile: DeviceProfileInformationData,
  stored: BodyConditionWeightData | null | undefined,
): BodyConditionWeightData | null {
  const enteredAt = profile.getWeightUpdateAt() ?? DateTime.local(2000)
  const storedOn = stored?.date && localDate(stored.date)
  if (storedOn && enteredAt <= storedOn) return null
  const { MIN, MAX } = WEIGHT.RANGE
  return Object.assign(new BodyConditionWeightData(), {
    date: formatDate(enteredAt, 'YYYY-MM-DD'),
    bodyWeight: Math.min(Math.max(profile.weight, MIN.METER), MAX.METER),
  })
}
