/*
 * Checks the two strategies that stand between what a user types or reads and what is kept: metres
 * for a distance, seconds for a duration. Distances go through a strategy built for one sport,
 * unit system and edit type, and are converted both ways; validation gets the parsed number
 * together with the typed text. Times go through one strategy with day-first dates and a
 * twelve-hour clock.
 */
import { expect, test, vi } from 'vitest'
import { parseDate } from '@/base/dates'
import { changeLanguage } from '@/base/translation'
import { TimeStyle, UnitSystem } from '@/domain/entity/constant/settings'
import { isSwimBasedEvent } from '@/domain/entity/workout/isSwimBasedEvent'
import { EditType, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { CustomPickerServiceImplement } from '@/domain/usecase/shared/picker/CustomPickerServiceImplement'
import { DistanceStrategy } from './DistanceStrategy'
import { TimeStrategy } from './TimeStrategy'

const { METRIC, YARDPOND } = UnitSystem
const { RUN, POOL_SWIM, OPEN_WATER_SWIM, MULTI_POOL_SWIM, INDOOR_BIKE } = WorkoutEvent
/**
 * The swim flag is worked out from the event, so a case can't contradict its own sport.
 */
const strategyFor = (event: WorkoutEvent, system = METRIC, editType = EditType.ALL_EDIT) =>
  DistanceStrategy.create(event, system, isSwimBasedEvent(event), editType)

test('a distance is typed in the unit of its sport, and kept in metres', () => {
  // A run is kept in whole metres: 0.001 mile is 1.609 m, kept as 2, and still reads 0.001. Open
  // water keeps four decimals, 1.6093.
  const cases = [
    [RUN, METRIC, 42.195, 42_195, 42.195],
    [RUN, YARDPOND, 0.001, 2, 0.001],
    [OPEN_WATER_SWIM, YARDPOND, 0.001, 1.6093, 0.001],
    [POOL_SWIM, YARDPOND, 25, 22.86, 25],
    [POOL_SWIM, METRIC, 1500, 1500, 1500],
    [MULTI_POOL_SWIM, METRIC, 1.5, 1500, 1.5],
  ] as const
  for (const [event, system, typed, meters, shown] of cases) {
    const strategy = strategyFor(event, system)
    expect(strategy.meterValueFromValue(typed)).toBe(meters)
    expect(strategy.valueFromMeterValue(meters)).toBe(shown)
  }
  expect([strategyFor(RUN).meterValueFromValue(Number.NaN), strategyFor(RUN).valueFromMeterValue(null)]).toEqual([
    null,
    null,
  ])
})

test('only the first thing that is wrong with a distance is told', async () => {
  await changeLanguage('en')
  // The text is judged as well as the number: 1 typed as "1.0000" has too many decimals, while
  // "5." passes. A null message means no complaint.
  const cases = [
    [RUN, null, '', ': please enter a value'],
    [RUN, undefined, 'x', ': please enter a number'],
    [RUN, 1, '1.0000', 'decimals'],
    [RUN, 5, '5.', null],
    [RUN, 999.999, '999.999', null],
    [RUN, 1000, '1000', 'from 0 to 999.999'],
    [POOL_SWIM, 25.5, '25.5', 'whole numbers only'],
  ] as const
  for (const [event, value, text, message] of cases) {
    const told = strategyFor(event).validate(value, text)
    if (message) expect(told).toContain(message)
    else expect(told).toBeNull()
  }
  const { NORMAL_EDIT, INDOOR_BIKE_EDIT } = EditType
  // A missing distance passes in a normal edit, but not in an indoor bike edit.
  expect(strategyFor(RUN, METRIC, NORMAL_EDIT).validate(null, '')).toBeNull()
  expect(strategyFor(INDOOR_BIKE, METRIC, INDOOR_BIKE_EDIT).validate(null, '')).not.toBeNull()
})

test('a time is written and chosen in hours, minutes and seconds', () => {
  const strategy = TimeStrategy.create('dd/mm/yyyy', TimeStyle.TWELVE_TENSE)
  expect(strategy.measurementTimeString(3_599_999)).toBe('999:59:59')
  // This picker answers at once with the preselected rows, so 3725 must survive being split into 1
  // h, 2 min and 5 s and joined again.
  const custom: CustomPickerServiceImplement['custom'] = (columns, answer) =>
    answer(columns.map((one) => (typeof one === 'string' ? one : { value: one.selectedIndex, index: 0 })))
  const chosen = vi.fn()
  strategy.showMeasurementTimePicker({ custom }, 3725, chosen)
  expect(chosen).toHaveBeenCalledWith(3725)
  expect([strategy.roundTime(0), strategy.roundTime(3_600_000)]).toEqual([1, 3_599_999])

  const start = parseDate('2016-03-07T13:05:42-08:00')!
  const shown = strategy.dateFromDateTime(start)
  expect([strategy.dateString(shown), strategy.startTimeString(shown)]).toEqual(['07/03/2016', '1:05 pm'])
})
