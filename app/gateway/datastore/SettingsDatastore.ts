/*
 * Keeps a user's configuration, cards, paired watch, firmware downloads and notices in the phone's
 * database. What needs nothing but the user's id uses the shared helpers; firmware downloads and
 * the search for notices take a further argument and are written out with `operation`. A search
 * for notices whose condition is null or undefined sends a new `NotificationSearchCondition`
 * instead, so the operation receives a record in either case.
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
import { AccountDatastore } from './AccountDatastore'
import { nothing } from './answers'
import { operation } from './operation'
import { deleteOfUser, getOfUser, setOfUser } from './userOperations'

/** The user's settings, cards and notices, and the watch that is paired. */
export class SettingsDatastore extends AccountDatastore {
  readonly setApplicationConfig = setOfUser<ApplicationConfigData>('setApplicationConfig')
  readonly getApplicationConfig = getOfUser('getApplicationConfig', plain(ApplicationConfigData))

  /** Every card at the place of its own number: places may be empty. */
  readonly setCardDisplayConfigList = setOfUser<readonly (CardInformationData | null)[]>('setCardDisplayConfigList')
  /** In the order in which they are shown. */
  readonly getCardDisplayConfigList = getOfUser('getCardDisplayConfigList', listOf(plain(CardInformationData)))
  /**
   * Unlike the list of cards above, this one may not hold null: its type leaves no empty places.
   */
  readonly setTrendCardDisplayConfigList = setOfUser<readonly TrendCardInformationData[]>(
    'setTrendCardDisplayConfigList',
  )
  readonly getTrendCardDisplayConfigList = getOfUser(
    'getTrendCardDisplayConfigList',
    listOf(plain(TrendCardInformationData)),
  )

  /**
   * Set, get and delete name just the user and no watch, so a user has one paired watch at a time.
   */
  readonly setPairingDeviceInfo = setOfUser<DeviceInformationData>('setPairingDeviceInfo')
  readonly getPairingDeviceInfo = getOfUser('getPairingDeviceInfo', DeviceInformationData.fromJSON)
  readonly deletePairingDeviceInfo = deleteOfUser('deletePairingDeviceInfo')

  /**
   * User and kind together name the record, so storing one kind does not touch the other kinds of
   * the same user. The record itself goes over as JSON, third in the list.
   */
  readonly setFirmDownloadInfo = operation(
    'setFirmDownloadInfo',
    (userId: string, kind: FirmwareDownloadInfoKind, downloadInfo: DeviceFirmwareDownloadInformationData) => [
      userId,
      kind,
      JSONConverter.toJSON(downloadInfo),
    ],
    nothing,
  )
  /**
   * Takes user and kind in the order in which they were written; the three operations on download
   * info have to agree on it.
   */
  readonly getFirmDownloadInfo = operation(
    'getFirmDownloadInfo',
    (userId: string, kind: FirmwareDownloadInfoKind) => [userId, kind],
    plain(DeviceFirmwareDownloadInformationData),
  )
  /**
   * The kind is needed here too: there is no delete for all kinds of a user at once.
   */
  readonly deleteFirmDownloadInfo = operation(
    'deleteFirmDownloadInfo',
    (userId: string, kind: FirmwareDownloadInfoKind) => [userId, kind],
    nothing,
  )

  /**
   * The list goes over in one call, while the read below takes a condition and may answer just a
   * part of it.
   */
  readonly setNotificationInfoList = setOfUser<readonly NotificationInformationData[]>('setNotificationInfoList')
  /** The least important first. */
  readonly getNotificationInfoList = operation(
    'getNotificationInfoList',
    (userId: string, condition: NotificationSearchCondition | null | undefined) => [
      userId,
      JSONConverter.toJSON(condition ?? new NotificationSearchCondition()),
    ],
    listOf(plain(NotificationInformationData)),
  )
}
