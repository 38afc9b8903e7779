/*
 * Reads and writes the calendar's display mode for the current user, and puts the modes in order
 * for a choice among them. Each call asks the settings for the user id anew, so nothing is held
 * here between calls. A read that fails ends in a default instead of an error.
 */
import { CardDisplayStatus } from '@/domain/entity/card/CardDisplayStatus'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { ask } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { allModes, DispMode, modesOfCards } from './DispMode'

declare module '@/base/registry' {
  interface Services {
    workoutCalendarDispModeUseCaseService: WorkoutCalendarDispModeUseCaseServiceImplement
  }
}

/** Remembers how each user looks at the calendar. */
export class WorkoutCalendarDispModeUseCaseServiceImplement {
  static readonly inject = ['datastoreComponentService', 'ApplicationSettingCallService'] as const

  constructor(
    private readonly datastore: DatastoreComponentServiceImplement,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getUserId'>,
  ) {}

  async getCalendarDispMode(): Promise<DispMode> {
    const stored = await ask(this.datastore.getCalendarDispStatus, this.settings.getUserId()).catch(() => null)
    // Number(null) is 0, so a failed read finds DIST in the list itself. A number that no mode
    // has, such as 16, or text that gives NaN is found nowhere and falls to the default.
    return allModes.find((mode) => mode === Number(stored)) ?? DispMode.DIST
  }

  setCalendarDispMode(mode: DispMode): void {
    this.datastore.setCalendarDispStatus(this.settings.getUserId(), mode)
  }

  /** First both that show all sports, then the sports on the user's dashboard, as they stand there, then the others. */
  async getDispSettingOptions(): Promise<DispMode[]> {
    const cards = await ask(this.datastore.getCardDisplayConfigList, this.settings.getUserId()).catch(() => [])
    const shown = cards.filter(({ status }) => status === CardDisplayStatus.DISPLAY_ON)
    // A card without a sport gives an empty array, which flatMap drops.
    const modes = shown.flatMap(({ cardId }) => modesOfCards.get(cardId) ?? [])
    // A Set keeps the first place of a value: cards 5 and 1 give DIST, EVENT, BIKE, RUN, then WALK
    // and the rest by number, without a second BIKE or RUN.
    return [...new Set([DispMode.DIST, DispMode.EVENT, ...modes, ...allModes])]
  }
}
