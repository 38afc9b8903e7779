/*
 * Answers with one estimate for each day, read from the JSON details of stored workouts. It
 * creates no table and relies on workout and workout_part being there.
 */
import { readDay, readOrder, readPage } from '@sandbox/cloud/asked'
import type { Slice } from '@sandbox/cloud/resource'

interface Value {
  readonly date: string
  readonly value: number
  readonly five_km: number
  readonly ten_km: number
  readonly half: number
  readonly full: number
}

/** What the runs of each day say about the runner: tenths of ml/kg/min, and how many seconds races would take. */
export const vo2Max: Slice = {
  schema: '',
  resources: {
    'GET /1/halcyx/users/{user}/vo2maxies/'(request) {
      // Beside a lone max(), SQLite takes the other columns from the row that holds the maximum,
      // so a day shows its latest run. '~' sorts after 'T': '2024-05-06T10:00:00' is below
      // '2024-05-06~', which keeps the last day in.
      const values = request.database
        .prepare<unknown[], Value>(
          `SELECT substr(max(start_datetime), 1, 10) AS date, content ->> 'vo2max' AS value, content ->> 'five_km' AS five_km,
            content ->> 'ten_km' AS ten_km, content ->> 'half' AS half, content ->> 'full' AS full
          FROM workout JOIN workout_part part ON part.workout = workout.id AND part.name = 'workout_detail'
          WHERE user = ? AND content ->> 'vo2max' > 0 AND start_datetime >= ? AND start_datetime <= ? || '~'
          GROUP BY substr(start_datetime, 1, 10) ORDER BY date ${readOrder(request)} LIMIT ? OFFSET ?`,
        )
        .all(request.path.user, readDay(request, 'from') ?? '', readDay(request, 'to') ?? '~', ...readPage(request))
      return { items: values.map(({ date, value, ...estimate_times }) => ({ date, value, estimate_times })) }
    },
  },
}
