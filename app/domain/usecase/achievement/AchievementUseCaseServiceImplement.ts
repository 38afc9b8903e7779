import {
  PersonalRecordDisplayOrder,
  PersonalRecordEvent,
  PersonalRecordKind,
  PersonalRecordOrderType,
} from '@/domain/entity/constant/medalsAndPlans'
import type { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

declare module '@/base/registry' {
  interface Services {
    achievementUseCaseService: AchievementUseCaseServiceImplement
  }
}

interface MedalGroup {
  readonly event: PersonalRecordEvent
  /** The key of the sport's name. */
  readonly eventLabel: string
  /** What there is to win, each with the medal of who has won it. */
  readonly slots: readonly { readonly kind: PersonalRecordKind; readonly medal?: PersonalRecordInformationData }[]
}

/** The names of kinds begin with their sport. */
const groups = [
  { event: PersonalRecordEvent.RUN, prefix: 'RUN', eventLabel: 'STR_WORKOUT_EVENT_RUN' },
  { event: PersonalRecordEvent.WALK, prefix: 'WALK', eventLabel: 'STR_WORKOUT_EVENT_WALK' },
  { event: PersonalRecordEvent.BIKE, prefix: 'BIKE', eventLabel: 'STR_WORKOUT_EVENT_BIKE' },
  { event: PersonalRecordEvent.POOL_SWIM, prefix: 'POOLSWIM', eventLabel: 'STR_WORKOUT_EVENT_SWIM' },
  { event: PersonalRecordEvent.OPEN_WATER_SWIM, prefix: 'OWS', eventLabel: 'STR_WORKOUT_EVENT_OWS' },
  { event: PersonalRecordEvent.MULTI_SPORTS, prefix: 'TRIATHLON', eventLabel: 'STR_WORKOUT_LIST-TB-014' },
].map(({ event, prefix, eventLabel }) => ({
  event,
  eventLabel,
  kinds: Object.values(PersonalRecordKind)
    .filter((kind) => kind.startsWith(prefix))
    .toSorted((one, other) => PersonalRecordDisplayOrder[one] - PersonalRecordDisplayOrder[other]),
}))

/** All medals of the user, those that can still be won too. */
export class AchievementUseCaseServiceImplement {
  static readonly inject = ['ApplicationSettingCallService', 'datastoreComponentService', 'webManagerService'] as const

  constructor(
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly web: WebManagerServiceImplement,
  ) {}

  /** Only the sports in which something was won. */
  async getMedalList(): Promise<MedalGroup[]> {
    const { getPersonalRecordInfoList } = this.datastore
    const order = PersonalRecordOrderType.MEDAL_ORDER
    const medals = await ask(getPersonalRecordInfoList, this.settings.getUserId(), null, null, null, order, -1, null)
    const won = new Map(medals.map((medal) => [medal.kind, medal]))
    return groups
      .map(({ event, eventLabel, kinds }) => ({
        event,
        eventLabel,
        slots: kinds.map((kind) => ({ kind, medal: won.get(kind) })),
      }))
      .filter(({ slots }) => slots.some(({ medal }) => medal))
  }

  /** The phone's own id of the workout or session behind a medal; null when it is gone or belongs to another sport now. */
  async findWorkout({ event, workoutResId }: PersonalRecordInformationData): Promise<number | null> {
    if (event === PersonalRecordEvent.MULTI_SPORTS) {
      return (await ask(this.datastore.getMultiSportsInfoWithId, workoutResId!))?.multiSportsId ?? null
    }
    const workout = await ask(this.datastore.getWorkoutInfoWithId, workoutResId!)
    return workout && Number(workout.event) === event ? (workout.workoutId ?? null) : null
  }

  async deleteMedal(id: string): Promise<void> {
    await ask(this.web.deletePersonalRecord, this.settings.getUserId(), id)
    await ask(this.datastore.deletePersonalRecordInfo, id)
  }
}
