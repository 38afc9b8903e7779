import type { ProgressPromise } from '@/base/Deferred'
import type { Services } from '@/base/registry'
import type { StepNotice } from '@/domain/data/watch/RecordStep'
import { BackgroundSyncFwUpdatePhaseType } from '@/domain/entity/backgroundSync/BackgroundDefine'
import type { FirmwareReport, Messages } from '@/domain/entity/backgroundSync/messages'
import { ProcessingStatus as Status } from '@/domain/entity/backgroundSync/ProcessingStatus'
import { sendMessage } from '@bgsync/resultChannel'
import { SyncKind } from '@bgsync/SyncKind'
import { ActivitySyncRate, SyncRate } from '@bgsync/SyncRate'

/** Percent of the whole run, for each key of a step's notices, in the order in which these come. */
type Shares = Readonly<Record<string, number>>

/**
 * Moves one kind of data between watch, phone and web. Its promise resolves when it is done, when there is nothing to do
 * and when it was stopped; else it rejects with a `SyncUsecaseError` that names the layers that failed. For a step that
 * tells how far it is, `reporting` of `base/Deferred` makes the promise.
 */
export type RunStep = (userId: string, isForced: boolean) => Promise<unknown> | ProgressPromise<unknown, StepNotice>

/** A service, and the operation of it that runs the step. */
type Entry = {
  [Name in keyof Services]: { readonly service: Name; readonly entry: Exclude<keyof Services[Name], 'cancel'> }
}[keyof Services]

type Step = Entry & {
  /** `namesOfStatus` has its phase and its text, for both pages. */
  readonly status: Status
  /** The runs that it belongs to, and its part in their progress. */
  readonly shares: Readonly<Partial<Record<SyncKind, Shares>>>
  /** When nothing but the web fails, the run notes that and goes on. */
  readonly mayFail?: boolean
  /** Also for a watch that doesn't let its data be taken now. */
  readonly isAlwaysAllowed?: boolean
  /** Counts as done also when the web failed. */
  readonly isCompleteAnyway?: boolean
  /** The main page hears of each failure of the web. */
  readonly isReported?: boolean
  /** What becomes of notices that aren't part of the run's progress. */
  readonly news?: Readonly<Record<string, (data: never) => void>>
}

/** The steps of all runs, in their order. */
export const steps = [
  {
    service: 'syncTimeInformationSubUseCaseService',
    entry: 'syncTimeInformation',
    status: Status.STATUS_SYNC_DATETIME,
    shares: { [SyncKind.SYNC_BACKGROUND]: { progress: SyncRate.RATE_SYNC_DATETIME } },
    isAlwaysAllowed: true,
  },
  {
    service: 'syncRealTimeProfileSubUseCaseService',
    entry: 'syncRealTimeProfile',
    status: Status.STATUS_SYNC_REALTIME_PROFILE,
    shares: { [SyncKind.SYNC_BACKGROUND]: { progress: SyncRate.RATE_SYNC_REALTIME_PROFILE } },
  },
  {
    service: 'syncWorkoutSubUseCaseService',
    entry: 'getWorkoutData',
    status: Status.STATUS_GET_WORKOUT,
    shares: {
      [SyncKind.SYNC_BACKGROUND]: {
        splitLapProgress: SyncRate.RATE_GET_SPLITLAPDATA,
        dataProgress: SyncRate.RATE_GET_WORKOUTDATA,
      },
    },
    news: { workoutData: (workoutId: number) => sendMessage('backgroundSyncNotifyOfSavedWorkout', { workoutId }) },
  },
  {
    service: 'syncUploadWorkoutSubUseCaseService',
    entry: 'syncUploadWorkout',
    status: Status.STATUS_UPLOAD_WORKOUT,
    shares: { [SyncKind.SYNC_BACKGROUND]: { progress: SyncRate.RATE_UPLOAD_WORKOUT } },
    mayFail: true,
  },
  {
    service: 'syncActivitySubUseCaseService',
    entry: 'getActivityData',
    status: Status.STATUS_GET_ACTIVITY,
    shares: {
      [SyncKind.SYNC_BACKGROUND]: { progress: SyncRate.RATE_GET_ACTIVITY },
      [SyncKind.SYNC_ACTIVITY]: { progress: ActivitySyncRate.ACTIVITY_RATE_GET_ACTIVITY },
    },
  },
  {
    service: 'syncUploadActivitySubUseCaseService',
    entry: 'syncUploadActivity',
    status: Status.STATUS_UPLOAD_ACTIVITY,
    shares: {
      [SyncKind.SYNC_BACKGROUND]: { progress: SyncRate.RATE_UPLOAD_ACTIVITY },
      [SyncKind.SYNC_ACTIVITY]: { progress: ActivitySyncRate.ACTIVITY_RATE_UPLOAD_ACTIVITY },
    },
    mayFail: true,
  },
  {
    service: 'syncSleepSubUseCaseService',
    entry: 'getSleepData',
    status: Status.STATUS_GET_SLEEP,
    shares: {
      [SyncKind.SYNC_BACKGROUND]: { progress: SyncRate.RATE_GET_SLEEP },
      [SyncKind.SYNC_ACTIVITY]: { progress: ActivitySyncRate.ACTIVITY_RATE_GET_SLEEP },
    },
  },
  {
    service: 'syncUploadSleepSubUsecaseService',
    entry: 'syncUploadSleepInfo',
    status: Status.STATUS_UPLOAD_SLEEP,
    shares: {
      [SyncKind.SYNC_BACKGROUND]: { progress: SyncRate.RATE_UPLOAD_SLEEP },
      [SyncKind.SYNC_ACTIVITY]: { progress: ActivitySyncRate.ACTIVITY_RATE_UPLOAD_SLEEP },
    },
    mayFail: true,
  },
  {
    service: 'syncBodyConditionSubUseCaseService',
    entry: 'syncBodyCondition',
    status: Status.STATUS_SYNC_BODY_CONDITION,
    shares: { [SyncKind.SYNC_BACKGROUND]: { progress: SyncRate.RATE_SYNC_BODYCONDITION } },
    mayFail: true,
  },
  {
    service: 'syncActivityGoalSubUseCaseService',
    entry: 'getActivityGoalData',
    status: Status.STATUS_SYNC_GOAL_INFO,
    shares: { [SyncKind.SYNC_BACKGROUND]: { progress: SyncRate.RATE_SYNC_ACTIVITYGOALS } },
    mayFail: true,
  },
  {
    service: 'syncAGPSSubUseCaseService',
    entry: 'syncAGPS',
    status: Status.STATUS_SYNC_AGPS,
    shares: {
      [SyncKind.SYNC_BACKGROUND]: { progress: SyncRate.RATE_SYNC_AGPS },
      [SyncKind.SYNC_AUTO_AGPS]: {},
    },
    mayFail: true,
    isAlwaysAllowed: true,
    isCompleteAnyway: true,
  },
] as const satisfies Step[]

export type StepName = (typeof steps)[number]['service'] | 'syncUpdateFirmwareSubUseCaseService'

/** A step in its place in a run. */
export interface Stage {
  readonly step: Step & { readonly service: StepName }
  /** The run's progress when the step begins. */
  readonly start: number
  /** Where the notices of each key begin, and how far they lead. */
  readonly progress: Readonly<Record<string, { readonly from: number; readonly share: number }>>
}

/** What a run of this kind does. */
export function stagesOf(kind: SyncKind): Stage[] {
  let reached: number = kind === SyncKind.SYNC_BACKGROUND ? SyncRate.RATE_START_SYNC : 0
  const isOfRun = (step: Stage['step']) => step.shares[kind]
  return (steps as readonly Stage['step'][]).filter(isOfRun).map((step) => {
    const start = reached
    const progress = Object.entries(step.shares[kind]!).map(([key, share]) => {
      const from = reached
      reached += share
      return [key, { from, share }]
    })
    return { step, start, progress: Object.fromEntries(progress) }
  })
}

function sendFWUpdateProgress(report: FirmwareReport): void {
  if (report.fwUpdatePhaseType !== BackgroundSyncFwUpdatePhaseType.FW_UPDATE_PHASE_IDLE) {
    sendMessage('fwUpdateNotify', report)
  }
}

/** Comes after the others, and has a progress of its own. */
export const firmwareStage = {
  step: {
    service: 'syncUpdateFirmwareSubUseCaseService',
    entry: 'syncUpdateFirmware',
    status: Status.STATUS_UPLOAD_FW,
    shares: {},
    mayFail: true,
    isReported: true,
    news: {
      progress: sendFWUpdateProgress,
      firmwareUpdateExists: (news: Messages['firmwareUpdateExists']) => sendMessage('firmwareUpdateExists', news),
    },
  },
  start: 0,
  progress: {},
} as const satisfies Stage
