/*
 * Links the user's account to outside services and steers copies of many workouts to them. Entries
 * of the list become records through readLink, while an update answers with less, so its reader
 * takes the rest from the record that the caller sent. For copies, setWorkoutCooperation starts
 * one from chosen ids or a search, getWorkoutCooperation tells how far they are, and
 * cancelWorkoutCooperation stops what is under way. The cancel names no copy, as its request holds
 * nothing but the user.
 */
import type { BaseOfWorkoutSearchData } from '@/gateway/web/BaseOfWorkoutSearchData'
import { ExternalcooperationsApi, WorkoutcooperationApi } from '@/gateway/web/client/orvantaApi'
import { CooperationInformationData } from '@/gateway/web/CooperationInformationData'
import { CooperationSetting } from '@/gateway/web/CooperationSetting'
import { date, listOf, readMembers, type Entry, type EntryList } from '@/gateway/web/members'
import { nothing, type User, type WebComponentFrame } from '@/gateway/web/WebComponentFrame'
import { writeSelection } from '@/gateway/web/writeSelection'

/** A flag that a service doesn't know is off. */
const flag = (name: string) => [name, (isOn: boolean | null | undefined) => isOn ?? false] as const

/** What an update answers. */
const updatedMembers = {
  etag: 'etag',
  uploadSyncFlag: 'upload_sync_flag',
  shareSyncFlag: flag('share_sync_flag'),
  mapSyncFlag: flag('map_sync_flag'),
}
/**
 * The list tells more of a setting than an update does: the state, time and errors of the last
 * sync are read only with this table.
 */
const settingMembers = {
  ...updatedMembers,
  syncStatus: 'sync_status',
  lastSyncDatetime: date('last_sync_datetime'),
  errorMessages: 'error_items',
}

/**
 * A service that isn't linked has no setting, and its cooperationSetting becomes null instead of
 * an empty CooperationSetting. Callers can tell by this alone whether there is a link.
 */
const readLink = (entry: Entry): CooperationInformationData =>
  readMembers(new CooperationInformationData(), entry, {
    serviceId: 'service_id',
    authorizationURL: 'authorization_url',
    cooperationSetting: [
      'cooperation_setting',
      (setting: Entry | null | undefined) =>
        setting ? readMembers(new CooperationSetting(), setting, settingMembers) : null,
    ],
  })

/** A copy of many workouts on its way to another service. */
export interface WorkoutTransfer {
  /**
   * The same number that setWorkoutCooperation takes to choose the service.
   */
  readonly serviceId: number
  /**
   * Stays the text that the server sent; unlike lastSyncDatetime it isn't made into a date.
   */
  readonly startDate: string
  /**
   * How many workouts the selection came to, so progress is to be read against it.
   */
  readonly total: number
  /** How many have gone. */
  readonly progress: number
  /** 0 before its start, 1 running, 2 complete, 5 cancelled, 9 failed. */
  readonly status: number
}

/**
 * The cast only names the types. Nothing is checked or converted at run time, so a new member has
 * to be added here as well as in the interface.
 */
const readTransfer = (entry: Entry) =>
  ({
    serviceId: entry.service_id,
    startDate: entry.start_date,
    total: entry.total,
    progress: entry.progress,
    status: entry.status,
  }) as WorkoutTransfer

/** Links to fitness services of other houses, and copies of workouts for them. */
export const cooperationOperations = (web: WebComponentFrame) => ({
  getExternalCooperationList: web.operation(
    (user: User) => web.orvanta(ExternalcooperationsApi).usersUserIdExternalCooperationsGet(...user),
    listOf(readLink),
  ),

  /** Links a service with the code that it gave the user, or changes what a linked one gets. */
  updateExternalCooperation: web.operation(
    (user: User, authorizationCode: string | null, { serviceId, cooperationSetting }: CooperationInformationData) =>
      web.orvanta(ExternalcooperationsApi).usersUserIdExternalCooperationsServiceIdPut(
        ...user,
        serviceId,
        {
          authorization_code: authorizationCode,
          upload_sync_flag: cooperationSetting?.uploadSyncFlag,
          share_sync_flag: cooperationSetting?.shareSyncFlag,
          map_sync_flag: cooperationSetting?.mapSyncFlag,
        },
        null,
      ),
    (answer: Entry, _, { serviceId, authorizationURL, cooperationSetting }): CooperationInformationData => {
      // The answer holds just the etag and the flags, so syncStatus, errorMessages and the like
      // come from the record that was sent. They are copied into a new setting first, which leaves
      // the caller's own one with its old etag. When cooperationSetting is null, Object.assign
      // adds nothing and the setting stays as its constructor made it.
      const setting = Object.assign(new CooperationSetting(), cooperationSetting)
      // The service and its address aren't read from the answer but carried over from the request.
      // The caller should go on with this record, since it has the new etag.
      return Object.assign(new CooperationInformationData(), {
        serviceId,
        authorizationURL,
        cooperationSetting: readMembers(setting, answer, updatedMembers),
      })
    },
  ),

  deleteExternalCooperation: web.operation(
    (user: User, { serviceId }: CooperationInformationData) =>
      web.orvanta(ExternalcooperationsApi).usersUserIdExternalCooperationsServiceIdDelete(...user, serviceId, null),
    nothing,
  ),

  getWorkoutCooperation: web.operation(
    (user: User, limit: number | null, offset: number | null, status: number | null) =>
      web.orvanta(WorkoutcooperationApi).getWorkoutCooperation(...user, limit, offset, status),
    (answer: EntryList & { total: number }) => ({ total: answer.total, items: listOf(readTransfer)(answer) }),
  ),

  setWorkoutCooperation: web.operation(
    (
      user: User,
      serviceId: number,
      includeIds: readonly string[] | null,
      excludeIds: readonly string[] | null,
      search: BaseOfWorkoutSearchData | null,
    ) =>
      web.orvanta(WorkoutcooperationApi).postWorkoutCooperation(...user, {
        service_id: serviceId,
        ...writeSelection(includeIds, excludeIds, search),
      }),
    ({ start_date, total }: { start_date: string; total: number }) => ({ startDate: start_date, total }),
  ),

  /** What has gone already stays at the other service. */
  cancelWorkoutCooperation: web.operation(
    (user: User) => web.orvanta(WorkoutcooperationApi).putWorkoutCooperation(...user),
    nothing,
  ),
})
