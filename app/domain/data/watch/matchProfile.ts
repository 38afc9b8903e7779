import { formatDate, localDate, parseDate } from '@/base/dates'
import type { UserInformationData } from '@/domain/entity/account/UserInformationData'
import { BodyConditionWeightData } from '@/domain/entity/body/BodyConditionWeightData'
import { WEIGHT } from '@/domain/entity/constant/limits'
import { SexId } from '@/domain/entity/constant/settings'
import { Sex } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceProfileInformationData } from '@/domain/entity/device/DeviceProfileInformationData'
import { WellnessBasicInformationData } from '@/domain/entity/wellness/WellnessBasicInformationData'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import { promised, type Promised } from '@/gateway/ask'
import { asUnit } from '@/gateway/datastore/asUnit'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { unitOf } from '@/gateway/datastore/turns'

/** The user's profile as the web or the phone's database keeps it. */
export interface WebProfileInformationData {
  userInfo: UserInformationData
  /** The latest one. */
  bodyConditionWeight?: BodyConditionWeightData | null
}

interface Places {
  readonly watch: Promised<DeviceManagerImplement>
  readonly web: Promised<WebManagerServiceImplement>
  readonly datastore: DatastoreComponentServiceImplement
}

/** The watch learns who the user is; of the two weights the newer one counts everywhere. */
export async function matchProfile(
  { watch, web, datastore }: Places,
  profile: DeviceProfileInformationData,
  { userInfo, bodyConditionWeight }: WebProfileInformationData,
  { height, physicalActivityLevel, etag }: WellnessBasicInformationData,
): Promise<void> {
  const userId = userInfo.userId!
  const newerWeight = findNewerWeight(profile, bodyConditionWeight)
  tellUser(profile, userInfo, { height })
  const weight = newerWeight ? await web.setBodyWeight(userId, newerWeight) : bodyConditionWeight
  // Once taken over it counts no longer as entered on the watch: the user may correct it elsewhere.
  if (newerWeight) profile.weightUpdateAt = 0
  else if (weight?.bodyWeight) profile.weight = weight.bodyWeight
  await watch.setProfileInfo(profile)
  const wellness = Object.assign(new WellnessBasicInformationData(), { height, physicalActivityLevel, etag })
  const keep = async (database: Promised<DatastoreComponentServiceImplement>) => {
    await database.setUserInfo(userInfo)
    if (weight) await database.setBodyConditionWeight(userId, weight)
    await database.setWellnessBasicInfo(userId, wellness)
  }
  await asUnit(promised(unitOf(datastore)), keep, 'last')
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

/** The weight that the user has entered on the watch since the stored one was measured; null when there is none. */
export function findNewerWeight(
  profile: DeviceProfileInformationData,
  stored: BodyConditionWeightData | null | undefined,
): BodyConditionWeightData | null {
  // Without a time nobody has entered it there.
  if (!profile.weight || !profile.weightUpdateAt) return null
  const enteredAt = profile.getWeightUpdateAt()!
  const storedOn = stored?.date && localDate(stored.date)
  if (storedOn && enteredAt <= storedOn) return null
  const { MIN, MAX } = WEIGHT.RANGE
  return Object.assign(new BodyConditionWeightData(), {
    date: formatDate(enteredAt, 'YYYY-MM-DD'),
    bodyWeight: Math.min(Math.max(profile.weight, MIN.METER), MAX.METER),
  })
}
