/*
 * Checks the hours below the curve of a night: the step between ticks, the text at the first three
 * and the times at the edges. The texts depend on the language, so English is set before each
 * test.
 */
import { beforeEach, expect, test } from 'vitest'
import { changeLanguage } from '@/base/translation'
import { DateUtil } from '@/domain/entity/graph/forScreens'
import { timesOfNight } from './nightTimes'

beforeEach(() => changeLanguage('en'))

const at = (time: string) => DateUtil.parse(`2024-06-09T${time}:00`)!

// In the last row the hour from 13:00 is 59 minutes long. A nap of 5 is less than a sixth of that,
// so only bedtime is written.
test.each([
  ['00:27', '06:49', true, 60, ['12', '', '2'], ['12:27 am', '6:49 am']],
  ['13:10', '16:05', false, 30, ['13', '', '14'], ['13:10', '16:05']],
  ['13:10', '14:05', false, 15, ['13:00', '', '13:30'], ['13:10', '14:05']],
  ['13:10', '13:50', false, 5, ['13:00', '', ''], ['13:10', '13:50']],
  ['13:10', '13:15', false, 5, ['13:00', '', ''], ['13:10']],
])('who sleeps from %s to %s sees as many hours as there is room for', (bed, up, is12Hours, step, hours, ends) => {
  const label = [at(bed), at(up)] as const
  const { from, edges, writeDate, ...times } = timesOfNight({ domain: label[0], range: label[1], label }, is12Hours)
  // Ticks count from the full hour before bedtime. For 00:27 they stand at 0, 1 and 2 o'clock; the
  // middle one is a dot, which becomes empty here.
  const written = [0, 1, 2].map((tick) => writeDate(from.add(tick * times.step, 'minute')).replace('·', ''))
  expect([times.step, written, edges!.dates.map(edges!.write)]).toEqual([step, hours, ends])
})

test('in Japanese the first hour of the night is 0', async () => {
  await changeLanguage('ja')
  const label = [at('00:15'), at('02:45')] as const
  const { from, edges, writeDate } = timesOfNight({ domain: label[0], range: label[1], label }, true)
  expect([writeDate(from), edges!.write(label[0])]).toEqual(['0:00', '午前0:15'])
  await changeLanguage('en')
})
