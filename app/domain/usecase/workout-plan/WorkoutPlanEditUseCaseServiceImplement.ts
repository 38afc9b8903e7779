import type { DataSyncUseCaseServiceImplement } from '@/domain/data/webSync/DataSyncUseCaseServiceImplement'
import { SettingSharedServiceError } from '@/domain/entity/error/SettingSharedServiceError'
import { WorkoutPlanInformationData } from '@/domain/entity/workout/WorkoutPlanInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    workoutPlanEditUseCaseService: WorkoutPlanEditUseCaseServiceImplement
  }
}

/** What can be changed without the rest. The days hang together. */
const parts = [['name'], ['event'], ['startDate', 'endDate'], ['distance']] as const
const own = parts.flat()
/** What a user says of a plan. */
export type EnteredPlan = Required<Pick<WorkoutPlanInformationData, (typeof parts)[number][number]>>

/** Remembers which plan is being edited, and keeps it on the web first and then on the phone. */
export class WorkoutPlanEditUseCaseServiceImplement {
  static readonly inject = [
    'ApplicationSettingCallService',
    'datastoreComponentService',
    'webManagerService',
    'dataSyncUseCaseService',
  ] as const

  private planId: string | null = null
  private opened: Partial<EnteredPlan> = {}
  /** A new plan that was sent. If the answer was lost, the web may have it all the same. */
  private sent?: EnteredPlan
  /** What the phone had when the form for a new plan was opened. Later a synchronisation may bring the one that was sent. */
  private older: ReadonlySet<string | null | undefined> = new Set()

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly web: WebManagerServiceImplement,
    private readonly dataSync: Pick<DataSyncUseCaseServiceImplement, 'setNeedDataSync'>,
  ) {}

  /** Whoever opens the editor says before of which plan; null stands for a new one. */
  setTransition(planId: string | null): void {
    this.planId = planId
    this.opened = {}
  }

  /** What was sent stays known: whoever gives up and begins anew means the same plan. */
  reset(): void {
    this.planId = null
  }

  /** Null for a new plan. */
  async start(): Promise<WorkoutPlanInformationData | null> {
    if (this.planId === null) {
      const here = await ask(this.datastore.getWorkoutPlanInfoList, this.userId, null, null, -1, null)
      this.older = new Set(here.map(({ id }) => id))
      return null
    }
    const plan = await ask(this.datastore.getWorkoutPlanInfoWithId, this.planId)
    if (!plan) throw SettingSharedServiceError.changedElsewhere()
    return plan
  }

  /** As the form first shows a stored plan, in whole units: only what differs from it was changed by the user. */
  setOpened(shown: EnteredPlan): void {
    this.opened = { ...shown }
  }

  /** After a failure it can be called again, also with other values: the plan is there once. */
  async commit(entered: EnteredPlan): Promise<void> {
    const { userId, datastore, web, opened } = this
    const plan = Object.assign(new WorkoutPlanInformationData(), entered)
    const changed = parts.filter((part) => part.some((name) => entered[name] !== opened[name])).flat()
    // The web may take them even if this fails. Then what is changed back must go there too.
    for (const name of changed) delete opened[name]
    try {
      this.planId ??= await this.findSent()
      if (this.planId === null) {
        this.sent = entered
        this.planId = (await ask(web.registerWorkoutPlan, userId, plan)).id!
        plan.id = this.planId
      } else {
        plan.id = this.planId
        const [current] = await ask(web.getWorkoutPlans, userId, { ids: [plan.id] })
        Object.assign(plan, current, Object.fromEntries(changed.map((name) => [name, entered[name]])))
        await ask(web.updateWorkoutPlan, userId, plan)
      }
      // Only when asked for it does the web tell how far the user has come.
      const [stored] = await ask(web.getWorkoutPlans, userId, { ids: [plan.id], needResultDistance: true })
      await ask(datastore.setWorkoutPlanInfo, userId, stored ?? plan)
      this.sent = undefined
    } catch (reason) {
      // Who gives up now may still have changed the plan on the web.
      this.dataSync.setNeedDataSync()
      throw reason
    }
  }

  /** The plan whose registration was never answered, if the web has taken it. */
  private async findSent(): Promise<string | null> {
    const { sent, older } = this
    if (!sent) return null
    const onWeb = await ask(this.web.getWorkoutPlans, this.userId, null)
    return onWeb.find((plan) => !older.has(plan.id) && own.every((name) => plan[name] === sent[name]))?.id ?? null
  }

  private get userId(): string {
    return this.settings.getUserId()
  }
}
