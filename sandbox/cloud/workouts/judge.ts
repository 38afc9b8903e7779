/*
 * Decides which medals new workouts win and stores them. For each kind a single query adds up the
 * workouts by workout, week or month, picks the best group and counts the new ones in it. Only a
 * best group with something new in it is measured against the medal already held. The caller
 * defines what is new, by a condition and the value that belongs to it.
 */
import type { Database } from 'better-sqlite3'
import type { PersonalRecordKind } from '@/domain/entity/constant/medalsAndPlans'
import { WeekdayId } from '@/domain/entity/constant/settings'
import { addRow } from '@sandbox/cloud/entries/rows'
import { medalKinds, type MedalKind } from './medalKinds'

export interface Medal {
  readonly id: string
  readonly kind: PersonalRecordKind
  readonly event: number
  readonly read: 0 | 1
  readonly achieved_value: number
  readonly achieved_value_centisecond: number
}

interface Best {
  readonly id: string
  readonly end_time: string
  readonly metres: number
  readonly centiseconds: number
  /**
   * How many workouts of the winning group are new; 0 means that the best is an old one.
   */
  readonly news: number
}

export interface Judgement {
  readonly user: string
  readonly kinds?: readonly MedalKind[]
  readonly weekday?: WeekdayId
  /** Tells in the words of the database which workouts can win something now. */
  readonly isNew: string
  readonly news: string
}

/** The medals that somebody wins with new workouts. One of each kind is held: a better one takes its place. */
export function judge(database: Database, judgement: Judgement): Medal[] {
  const { user, kinds = medalKinds } = judgement
  const heldOf = database.prepare<unknown[], Medal>('SELECT * FROM medal WHERE user = ? AND kind = ?')
  return kinds.flatMap((kind) => {
    const best = findBest(database, judgement, kind)
    // No workouts at all, or a best without anything new: a new workout that was beaten wins
    // nothing.
    if (!best?.news) return []
    const held = heldOf.get(user, kind.kind)
    const medal = medalFor(best, kind)
    // A race improving from 3600.00 to 3590.50 seconds gives 359050 - 360000 = -950, which wins
    // because less is better. An equal value never replaces a medal, and without a held one
    // anything wins.
    const gain = held ? valueOf(medal) - valueOf(held) : 1
    const isWon = kind.race ? gain < 0 || !held : gain > 0
    // Replacing writes a fresh row, so the medal counts as unread again.
    return isWon ? [addRow<Medal>(database, 'medal', { ...medal, user }, 'OR REPLACE')] : []
  })
}

type Achieved = Pick<Medal, 'achieved_value' | 'achieved_value_centisecond'>
/**
 * Distances are multiplied by a hundred as well, so values can be compared only within one kind.
 */
const valueOf = ({ achieved_value, achieved_value_centisecond }: Achieved): number =>
  achieved_value * 100 + achieved_value_centisecond

function findBest(database: Database, judgement: Judgement, { event, measure, period, race }: MedalKind) {
  // A week is named by its first day: go back six days, then forward to the wanted weekday, with
  // Sunday as 0 in SQLite. For weeks from Monday, Wednesday 2024-05-08 goes back to 05-02 and on
  // to Monday 05-06.
  const { user, weekday = WeekdayId.MONDAY, isNew, news } = judgement
  const groups = {
    workout: 'id',
    week: `date(substr(start_datetime, 1, 10), '-6 days', 'weekday ${weekday - 1}')`,
    month: 'substr(start_datetime, 1, 7)',
  }
  // Races put the shortest time first, everything else the most. If two groups are equal, the
  // earlier start wins.
  const order = race ? 'centiseconds' : measure === 'time' ? 'centiseconds DESC' : 'metres DESC'
  // Beside max() stand the values of the last workout of the group: the one that wins.
  return database
    .prepare<unknown[], Best>(
      `SELECT id, end_time, max(start_datetime), sum(distance) AS metres,
        sum(measure_time * 100 + measure_time_centisecond) AS centiseconds, sum(${isNew}) AS news
      FROM workout WHERE user = @user AND event = @event AND (@race IS NULL OR type = @race)
      GROUP BY ${groups[period]} ORDER BY ${order}, start_datetime LIMIT 1`,
    )
    .get({ user, event, race: race ?? null, news })
}

function medalFor({ id, end_time, metres, centiseconds }: Best, { kind, event, measure }: MedalKind) {
  // 359050 hundredths become 3590 seconds and 50.
  const [seconds, hundredths] = [Math.floor(centiseconds / 100), centiseconds % 100]
  const isSwim = kind.includes('SWIM') || kind.startsWith('OWS')
  return {
    kind,
    event,
    workout_id: id,
    achieved_datetime: end_time,
    achieved_value: measure === 'time' ? seconds : metres,
    achieved_value_centisecond: measure === 'time' ? hundredths : 0,
    time_achieved_value: seconds,
    time_achieved_value_centisecond: hundredths,
    distance_achieved_value: metres,
    swim_achieved_value: isSwim ? metres : null,
  }
}
