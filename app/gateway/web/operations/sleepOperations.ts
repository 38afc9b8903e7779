/*
 * Lists, stores, changes and deletes a user's sleeps, and tells which days differ since the last
 * synchronisation. Requests go through `web.wellness(SleepsApi)` with the user's values first. On
 * the way out `writeSleep` splits the two moments into dates and times, and on the way in
 * `readOwn` joins them again. A sleep from a list starts as a new record, while one that was just
 * stored starts as a copy of what the caller sent.
 */
import { parseDate, type DateTime } from '@/base/dates'
import { SleepInformationData } from '@/domain/entity/wellness/SleepInformationData'
import { SleepUpdateStatus } from '@/domain/entity/wellness/SleepUpdateStatus'
import { SleepsApi } from '@/gateway/web/client/orvantaApi'
import { listOf, readMembers, writeMembers, type Entry } from '@/gateway/web/members'
import { SleepDateDifferenceData } from '@/gateway/web/SleepDateDifferenceData'
import { SleepDifferenceInformationData } from '@/gateway/web/SleepDifferenceInformationData'
import type { SleepSearchCondition } from '@/gateway/web/SleepSearchCondition'
import { SleepSearchTarget } from '@/gateway/web/SleepSearchTarget'
import { clockText, joinDate, memberText, pageOf } from '@/gateway/web/values'
import { nothing, type User, type WebComponentFrame } from '@/gateway/web/WebComponentFrame'

/**
 * Read by `readOwn` and written by `writeSleep`, so a duration added here travels both ways.
 */
const durationNames = {
  durationL1: 'duration_l1',
  durationL2: 'duration_l2',
  durationL3: 'duration_l3',
  durationL4: 'duration_l4',
  awakeDuration: 'awake_duration',
}

/** What every answer tells of a sleep. */
const readOwn = (entry: Entry, sleep: SleepInformationData): SleepInformationData =>
  Object.assign(readMembers(sleep, entry, { id: 'id', ...durationNames, etag: 'etag' }), {
    startDatetime: joinDate(entry.start_date, entry.start_time),
    endDatetime: joinDate(entry.end_date, entry.end_time),
  })

/**
 * The service has no say in `sleepId` and `sleepIndex`, which start at 0. The status is `SYNCED`
 * because the record has just come from there. The pulse is read here and not in `readOwn`, so an
 * answer to a write leaves the caller's pulse alone.
 */
const readSleep = (entry: Entry): SleepInformationData =>
  Object.assign(readOwn(entry, new SleepInformationData()), {
    sleepId: 0,
    minPulse: entry.min_pulse,
    updateStatus: SleepUpdateStatus.SYNCED,
    sleepIndex: 0,
  })

/**
 * The copy comes first and the answer goes over it: the new id and tag win, while members such as
 * `sleepId` and `updateStatus` stay as the caller had them. The record that was passed in is not
 * altered.
 */
const readStored = (answer: Entry, sleep: SleepInformationData): SleepInformationData =>
  readOwn(answer, Object.assign(new SleepInformationData(), sleep))

/** One that nobody can place must not hold up the others. */
const hasTimes = ({ startDatetime, endDatetime }: SleepInformationData) => Boolean(startDatetime && endDatetime)

/**
 * A night from 23:30 on 1 May 2024 to 06:45 the next day goes out as 2024-05-01, 23:30:00,
 * 2024-05-02 and 06:45:00. No offset goes with them.
 */
const writeSleep = (sleep: SleepInformationData) => ({
  start_date: clockText(sleep.startDatetime, 'YYYY-MM-DD'),
  start_time: clockText(sleep.startDatetime, 'HH:mm:ss'),
  end_date: clockText(sleep.endDatetime, 'YYYY-MM-DD'),
  end_time: clockText(sleep.endDatetime, 'HH:mm:ss'),
  ...writeMembers(sleep, durationNames),
})

/**
 * Sleeps without a start or an end are dropped here, but the day stays, if need be with an empty
 * list. A day whose own date can't be read is sorted out later, in `getSleepsDifference`.
 */
const readDay = (entry: Entry): SleepDateDifferenceData =>
  Object.assign(new SleepDateDifferenceData(), {
    date: parseDate(entry.date as string),
    sleepList: (entry.sleep_list as Entry[]).map(readSleep).filter(hasTimes),
  })

export const sleepOperations = (web: WebComponentFrame) => ({
  getSleeps: web.operation(
    (user: User, condition: SleepSearchCondition | null) =>
      web
        .wellness(SleepsApi)
        .getSleeps(...user, memberText(SleepSearchTarget, condition?.sleepTarget), ...pageOf(condition)),
    listOf(readSleep),
  ),

  registerSleep: web.operation(
    (user: User, sleep: SleepInformationData) => web.wellness(SleepsApi).postSleeps(...user, writeSleep(sleep)),
    readStored,
  ),

  updateSleep: web.operation(
    (user: User, sleep: SleepInformationData) =>
      web.wellness(SleepsApi).putSleeps(...user, sleep.id, writeSleep(sleep)),
    readStored,
  ),

  deleteSleep: web.operation((user: User, id: string) => web.wellness(SleepsApi).deleteSleeps(...user, id), nothing),

  /** Without a time, every day that has sleeps. */
  getSleepsDifference: web.operation(
    (user: User, lastSyncDatetime: DateTime | null) => {
      const since = clockText(lastSyncDatetime)
      // The `&&` keeps a missing time missing; without it the Z would be glued to the word null.
      return web.wellness(SleepsApi).postCalcSleepsDifference(...user, { last_sync_datetime: since && `${since}Z` })
    },
    (answer: { items?: readonly Entry[] | null; accept_date_time: string }) =>
      Object.assign(new SleepDifferenceInformationData(), {
        sleepsDifferenceList: (answer.items ?? []).map(readDay).filter(({ date }) => date),
        acceptDatetime: parseDate(answer.accept_date_time),
      }),
  ),
})
