import type { DateTime } from '@/base/dates'
import { serverTime } from '@sandbox/cloud/asked'
import type { Slice } from '@sandbox/cloud/resource'
import { storeUserRecord } from '@sandbox/cloud/userRecords'
import { judge } from '@sandbox/cloud/workouts/judge'
import { lastJudgement } from '@sandbox/cloud/workouts/medals'
import { catalogue, type Model } from '@sandbox/watch/catalogue'
import { aim } from './aim'
import { live } from './live'
import { train } from './train'

export interface PastDay {
  readonly user: string
  readonly day: DateTime
  readonly daysAgo: number
  /** When its data came here. */
  readonly changed: string
  readonly watch: Model
}

const newest = catalogue.find(({ name }) => name === 'T-27')!
const former = catalogue.find(({ name }) => name === 'RK-620')!
const daysWithNewest = 240

/** Minutes; the same in summer and winter where this person lives. */
const offset = 9 * 60
/** The last days are still on the watch. */
const daysOnWatch = 8

/** A year of training and of the days between, ended so that a watch can go on. */
export const past: Slice = {
  schema: '',
  resources: {},
  livePast({ database, user, now }) {
    const today = now.toUTC(offset).startOf('day')
    for (let daysAgo = 365; daysAgo > daysOnWatch; daysAgo--) {
      const day = today.minus({ days: daysAgo })
      const watch = daysAgo > daysWithNewest ? former : newest
      const pastDay = { user, day, daysAgo, watch, changed: serverTime(day.set({ hour: 22 })) }
      live(database, pastDay)
      train(database, pastDay)
    }
    aim(database, user, today)
    judge(database, { user, isNew: '1', news: '' })
    database.prepare('UPDATE medal SET read = 1 WHERE user = ?').run(user)
    storeUserRecord(database, user, lastJudgement, { time: serverTime(now) })
  },
}
