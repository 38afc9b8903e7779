/*
 * Builds the web page of a shared workout, with its day, distance, time and, if the owner allows
 * it, a drawing of the route. The workout is looked up by its share id, not by its own id, and its
 * own id then leads to the stored GPS part. A workout that is missing and one that is no longer
 * shared end in the same 404 page, so the answer doesn't tell them apart.
 */
import { parseDate } from '@/base/dates'
import { pixelsIn, viewOf } from '@/domain/usecase/map/MapView'
import { html, languageOf, page, type Markup } from '@sandbox/cloud/pages/page'
import { write } from '@sandbox/cloud/pages/written'
import type { CloudRequest, Reply } from '@sandbox/cloud/resource'
import type { StoredWorkout } from '@sandbox/cloud/workouts/store'

const texts = {
  workout: ['A workout', 'Un entraînement', 'ワークアウト', '訓練'],
  nothing: ['There is nothing here', 'Il n’y a rien ici', 'ここには何もありません', '這裡什麼都沒有'],
  why: [
    'This workout isn’t there, or isn’t shared any more.',
    'Cet entraînement n’existe pas ou n’est plus partagé.',
    'このワークアウトは存在しないか、公開されていません。',
    '這次訓練不存在，或已不再分享。',
  ],
} as const

/**
 * Two parallel lists: the same index in both makes one place.
 */
interface Track {
  readonly gps_latitude: readonly number[]
  readonly gps_longitude: readonly number[]
}

/** What somebody shows to everybody. What the address says beside the id could come from anyone, and isn't shown. */
export function showSharedWorkout(request: CloudRequest): Reply {
  const language = languageOf(request)
  const workout = request.database
    .prepare<string, StoredWorkout & { name: string | null }>('SELECT * FROM workout WHERE share_id = ? AND shared')
    .get(request.path.id)
  if (!workout) {
    const content = html`<p>${write(texts.why, language)}</p>`
    return page({ language, title: write(texts.nothing, language), content, status: 404, isOpen: true })
  }
  const { name, start_datetime, distance, measure_time: seconds } = workout
  const day = parseDate(start_datetime)!.setLocale(language).toLocaleString({ dateStyle: 'long' })
  // Hours aren't wrapped, minutes and seconds are: 3725 seconds give 1.03, 2.08 and 5, which are
  // cut to 01:02:05.
  const time = [seconds / 3600, (seconds / 60) % 60, seconds % 60].map((part) => `${Math.floor(part)}`.padStart(2, '0'))
  return page({
    language,
    title: name || write(texts.workout, language),
    content: html`<div class="card">
      <time>${day}</time>
      <h2>${(distance / 1000).toLocaleString(language, { maximumFractionDigits: 2 })} km · ${time.join(':')}</h2>
      ${workout.map_shared === 1 && drawRoute(request, workout.id)}
    </div>`,
    isOpen: true,
  })
}

function drawRoute({ database }: CloudRequest, id: string): Markup | false {
  const text = database
    .prepare<string, string>(`SELECT content FROM workout_part WHERE workout = ? AND name = 'gps'`)
    .pluck()
    .get(id)
  // A workout without a GPS part is read as an empty object, so both lists become empty and no
  // route is drawn.
  const { gps_latitude = [], gps_longitude = [] } = JSON.parse(text ?? '{}') as Partial<Track>
  if (gps_latitude.length < 2) return false
  const places = gps_latitude.map((lat, index) => ({ lat, lon: gps_longitude[index] }))
  // The 360 by 240 here must stay equal to the `viewBox` below, or the line no longer fits its
  // frame.
  const points = places.map(pixelsIn(viewOf(places, 360, 240)))
  // Two points (1, 2) and (3, 4) become "1.0 2.0L3.0 4.0"; the "M" in front of it completes the
  // path.
  const line = points.map(({ x, y }) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')
  return html`<svg class="route" viewBox="0 0 360 240"><path d="M${line}" /></svg>`
}
