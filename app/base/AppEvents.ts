import type { SyncUsecaseError } from '@/domain/entity/error/SyncUsecaseError'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutListEntry } from '@/domain/usecase/workout-list/WorkoutListEntry'
import type { Screen } from './location'

/** What the parts of the main page tell each other through their `Scope`, with what belongs to it. */
export interface AppEvents {
  /** The old screen still stands. */
  readonly locationChangeStart: [to: Screen]
  readonly routeChangeSuccess: []
  /** A card of a stack has gone, so that the others close up. */
  readonly 'card-modal-dismissed': []
  /** From 0 to 100. */
  readonly modalDialogProgressRateUpdate: [rate: number]
  readonly modalDialogProgresCancelUpdate: [isCancelling: boolean]
  /** The user hears that the web has something else than the phone: a synchronisation is due. */
  readonly changedElsewhere: []
  /** A weight or body fat that the user has entered is stored, which may be long after she has gone on. */
  readonly 'body-values-stored': []

  // The watch and its synchronisation.
  readonly 'pull-to-refresh': []
  /** One has begun, or how the last one went is known. */
  readonly 'dashboard-sync-event': []
  readonly backgroundSyncError: [errors: ReportedErrors]
  /** The watch's firmware or what is offered may have changed. With the watch's own version where it has told that. */
  readonly 'is-update-firmware': [version?: string | null]
  /** There is new firmware. */
  readonly fwUpdateNotify: []
  /** The watch is back. Null when nobody knows with which firmware. */
  readonly fwUpdateConnect: [version: string | null]
  /** The search for watches has failed. */
  readonly pairingConnectDialog: []

  // The finger on a workout's graph, for its map: at one of so many values or laps.
  readonly 'change-graph': [axis: string, index: number, size: number]
  readonly 'reset-graph': []

  // The list of workouts and the screen around it.
  /** Another search is in force from now on. */
  readonly DID_SEARCH_SEARCH_CONDITION_EDIT_CONTROLLER_EVENT: []
  /** With the place to begin at. */
  readonly RELOAD_WORKOUT_DATASOURCE_EVENT: [position: number]
  readonly SAVE_LIST_POSITION_EVENT: []
  /** The rest comes from the list. */
  readonly TAP_DETAIL_WORKOUT_DATASOURCE_EVENT: [workoutId: number, event: WorkoutEvent, position: number]
  readonly TAP_CHECKBOX_WORKOUT_DATASOURCE_EVENT: [position: number, row: WorkoutListEntry]
  readonly TAP_ALL_CHECKBOX_WORKOUT_DATASOURCE_EVENT: []
  readonly LIST_LENGTH_ZERO_WORKOUT_DATASOURCE_EVENT: []
  readonly LIST_LENGTH_ONE_OR_MORE_WORKOUT_DATASOURCE_EVENT: []
  readonly DID_DATA_LOAD_WORKOUT_DATASOURCE_EVENT: []
}

/** What the background page reports of a failed run. */
export interface ReportedErrors {
  readonly da: SyncUsecaseError['datastoreError']
  readonly de: SyncUsecaseError['deviceError']
  readonly we: SyncUsecaseError['webError']
  readonly ba: SyncUsecaseError['syncError']
}
