/*
 * Turns a medal into the text of what it was won with. The last four characters of its kind
 * usually decide between a time and a distance over a day, week or month. Distances from a pool
 * swim go through a filter of their own.
 */
import { PersonalRecordEvent, type PersonalRecordKind } from '@/domain/entity/constant/medalsAndPlans'
import type { PersonalRecordInformationData } from '@/domain/entity/workout/PersonalRecordInformationData'
import type { Filters } from '@/filter/Filters'

/** What was won, by the digits that end a kind. Without a term it is a time. */
const achievements: Readonly<Record<string, { readonly name: string; readonly term?: 'day' | 'week' | 'month' }>> = {
  '0010': { name: 'STR_MEDAL-002', term: 'day' },
  '0040': { name: 'STR_MEDAL-003' },
  '0070': { name: 'STR_MEDAL-004' },
  '0080': { name: 'STR_MEDAL-005' },
  '0020': { name: 'STR_MEDAL-006', term: 'week' },
  '0030': { name: 'STR_MEDAL-007', term: 'month' },
  TRIATHLON0010: { name: 'STR_MEDAL-008' },
}
/**
 * The whole kind is looked up first: TRIATHLON0010 also ends in 0010 and would otherwise be taken
 * for the medal of a day.
 */
export const achievementOf = (kind: PersonalRecordKind) => achievements[kind] ?? achievements[kind.slice(-4)]

/** With what a medal was won. */
export function medalValue(filters: Filters, medal: PersonalRecordInformationData): string {
  const { term } = achievementOf(medal.kind!)
  if (!term) return filters.laptime(medal.timeAchievedValue, 'hms', 'total')
  const write = medal.event === PersonalRecordEvent.POOL_SWIM ? filters.pooldistance : filters.distance
  return write(medal.distanceAchievedValue, term)
}
