/*
 * Renders the pulse figure of a workout card to a string and compares its bare text. The lowest
 * pulse appears only as part of a full range. A pool swim with a highest pulse shows that alone,
 * while a run without its lowest falls back to the average.
 */
import { beforeEach, expect, test } from 'vitest'
import { createSSRApp } from 'vue'
import { renderToString } from 'vue/server-renderer'
import { changeLanguage } from '@/base/translation'
import { LanguageCode } from '@/domain/entity/constant/settings'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { Filters } from '@/filter/Filters'
import WorkoutFigure from './WorkoutFigure.vue'

const { POOL_SWIM, RUN } = WorkoutEvent
const filters = new Filters({ getLanguage: () => LanguageCode.EN } as never)

beforeEach(() => changeLanguage('en'))

test.each([
  // In a pool a watch keeps no lowest one.
  [POOL_SWIM, { average: 141, max: 165 }, '141bpm (max. 165)'],
  [POOL_SWIM, { average: 141 }, '141bpm'],
  [RUN, { average: 141, min: 92, max: 165 }, '141bpm (92 - 165)'],
  [RUN, { average: 141, max: 165 }, '141bpm'],
])('of sport %i with the pulse %j a card tells %s', async (workoutKind, heartRate, expected) => {
  const app = createSSRApp(WorkoutFigure, { figure: 'heartRate', workout: { workoutKind, heartRate } })
  // Translations are empty here, so the text left is what the figure itself writes.
  Object.assign(app.config.globalProperties, { $t: () => '', $filters: filters })
  const text = (await renderToString(app)).replaceAll(/<[^>]*>/g, '')
  expect(text.trim()).toBe(expected)
})
