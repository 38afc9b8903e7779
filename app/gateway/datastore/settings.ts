/*
 * Binds the phone's database actions for what is kept per user: configuration, cards, notices, the
 * paired device and its firmware downloads. An export joins an action's name with the list of
 * arguments to send and a reader for the answer. Where the user id, alone or with one value, is
 * enough, the helpers of `userOperations` build that list; the others spell it out through
 * `operation`. Records go out as JSON, while ids and kinds go as they are.
 */
import { JSONConverter } from '@/base/JSONConverter'
import { ApplicationConfigData } from '@/domain/entity/account/ApplicationConfigData'
import { NotificationInformationData } from '@/domain/entity/account/NotificationInformationData'
import { NotificationSearchCondition } from '@/domain/entity/account/NotificationSearchCondition'
import { CardInformationData } from '@/domain/entity/card/CardInformationData'
import { TrendCardInformationData } from '@/domain/entity/card/TrendCardInformationData'
import type { FirmwareDownloadInfoKind } from '@/domain/entity/constant/screens'
import { DeviceFirmwareDownloadInformationData } from '@/domain/entity/device/DeviceFirmwareDownloadInformationData'
import { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { listOf, plain } from '@/domain/entity/readRecord'
import { nothing } from './answers'
import { operation } from './operation'
import { deleteOfUser, getOfUser, setOfUser } from './userOperations'

/** The user's settings, cards and notices, and the watch that is paired. */

export const setApplicationConfig = setOfUser<ApplicationConfigData>('setApplicationConfig')
/**
 * Answers null as long as nothing was stored for the user.
 */
export const getApplicationConfig = getOfUser('getApplicationConfig', plain(ApplicationConfigData))

/** Every card at the place of its own number: places may be empty. */
export const setCardDisplayConfigList = setOfUser<readonly (CardInformationData | null)[]>('setCardDisplayConfigList')
/** In the order in which they are shown. */
export const getCardDisplayConfigList = getOfUser('getCardDisplayConfigList', listOf(plain(CardInformationData)))
/**
 * Unlike the card list above, this one takes no empty places. Before the first write its getter
 * answers an empty list, not null.
 */
export const setTrendCardDisplayConfigList = setOfUser<readonly TrendCardInformationData[]>(
  'setTrendCardDisplayConfigList',
)
export const getTrendCardDisplayConfigList = getOfUser(
  'getTrendCardDisplayConfigList',
  listOf(plain(TrendCardInformationData)),
)

export const setPairingDeviceInfo = setOfUser<DeviceInformationData>('setPairingDeviceInfo')
/**
 * `fromJSON` is handed over detached from its class, so it must not rely on `this`.
 */
export const getPairingDeviceInfo = getOfUser('getPairingDeviceInfo', DeviceInformationData.fromJSON)
export const deletePairingDeviceInfo = deleteOfUser('deletePairingDeviceInfo')

/**
 * The kind is a second key beside the user, which `setOfUser` has no room for. Arguments go by
 * place, so their order must stay.
 */
export const setFirmDownloadInfo = operation(
  'setFirmDownloadInfo',
  (userId: string, kind: FirmwareDownloadInfoKind, downloadInfo: DeviceFirmwareDownloadInformationData) => [
    userId,
    kind,
    JSONConverter.toJSON(downloadInfo),
  ],
  nothing,
)
export const getFirmDownloadInfo = operation(
  'getFirmDownloadInfo',
  (userId: string, kind: FirmwareDownloadInfoKind) => [userId, kind],
  plain(DeviceFirmwareDownloadInformationData),
)
export const deleteFirmDownloadInfo = operation(
  'deleteFirmDownloadInfo',
  (userId: string, kind: FirmwareDownloadInfoKind) => [userId, kind],
  nothing,
)

/**
 * The whole list goes out as one value. It isn't read back in the order given: notices of
 * importance 2 and 1 come back as 1 and 2.
 */
export const setNotificationInfoList = setOfUser<readonly NotificationInformationData[]>('setNotificationInfoList')
/** The least important first. */
export const getNotificationInfoList = operation(
  'getNotificationInfoList',
  (userId: string, condition: NotificationSearchCondition | null | undefined) => [
    userId,
    JSONConverter.toJSON(condition ?? new NotificationSearchCondition()),
  ],
  listOf(plain(NotificationInformationData)),
)
