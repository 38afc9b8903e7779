import { isWithin, readRecords, readValues, type Actions } from './statements'

/** Metres for each of several terms, in their order. */
const distances = (names: string, which: string) =>
  readValues(
    names,
    `SELECT (
      SELECT total(metres) FROM workout
      WHERE user = :user AND ${which} AND ${isWithin('started', `term.value ->> 'from'`, `term.value ->> 'to'`)}
    ) FROM json_each(:terms) AS term ORDER BY term.key`,
  )
const ofSport = distances('user event terms', 'event = :event')

const sum = (member: string): string => `'${member}', total(nullif(body ->> '${member}', -1))`

/** By day (unit 1) or by month (2). Legs count when their own sport is asked for; else their session stands for them. */
const term = 'substr(started, 1, iif(:unit = 2, 7, 10))'

export const workoutTotals: Actions = {
  getAllWorkoutDistanceTotalList: distances('user terms', `kind <> 'leg'`),
  getMultiSportsDistanceTotalList: distances('user terms', `kind = 'session'`),
  getWorkoutDistanceTotalList: ofSport,
  getWorkoutSwimDistanceTotalList: ofSport,
  getWorkoutAggregateInfoList: readRecords(
    'user unit from to event',
    // Of a swim that somebody wrote down there is one distance, and that was swum.
    `SELECT json_object(
      'date', ${term}, 'event', event, ${sum('distance')}, 'swimDistance', total(metres),
      ${sum('measurementTime')}, ${sum('measurementTimeCentisecond')}
    ) FROM workout
    WHERE user = :user AND ${isWithin('started')} AND iif(:event = -1, kind <> 'leg', event = :event)
    GROUP BY ${term}, event ORDER BY ${term} DESC, event`,
  ),
}
