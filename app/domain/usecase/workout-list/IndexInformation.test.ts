/*
 * Checks the columns of the workout lists: how stored choices are merged with those a sport
 * allows, what the defaults are, and which unit key a column gets. The stored form is read into
 * columns, written back and read again, which must change nothing.
 */
import { expect, test } from 'vitest'
import { UnitSystem } from '@/domain/entity/constant/settings'
import { WorkoutDisplayIndex as Column, WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { defaultIndexInformatinListOfEvent, IndexInformation, listEvent } from './IndexInformation'

/**
 * The methods can be taken off the class because none of them uses `this`.
 */
const { createIndexInformationList, createWorkoutIndexDisplayConditionList, indexesOfEvent } = IndexInformation
const { POOL_SWIM, OPEN_WATER_SWIM, MULTI_POOL_SWIM, MULTI_RUN, TRANSITION, RUN } = WorkoutEvent
const stored = (index: Column, order: number, isDisplay = true) => ({ index, order, isDisplay })

test('stored columns come in their order, each once, and new ones wait at the end', () => {
  // TAG comes twice and its lower order, 0, wins. STEPS is no column of a pool swim, and the NOTE
  // row lacks fields, so both are dropped; NOTE then returns hidden among the rest.
  const list = createIndexInformationList(
    [
      stored(Column.TIME, 2),
      stored(Column.TAG, 0),
      stored(Column.DISTANCE, 1, false),
      stored(Column.TAG, 3, false),
      stored(Column.STEPS, 4),
      { index: Column.NOTE } as never,
    ],
    POOL_SWIM,
  )!
  expect(list.slice(0, 3).map(({ indexId, isDisplay }) => [indexId, isDisplay])).toEqual([
    [Column.TAG, true],
    [Column.DISTANCE, false],
    [Column.TIME, true],
  ])
  expect(list.slice(3).some(({ isDisplay }) => isDisplay)).toBe(false)
  expect(list).toHaveLength(indexesOfEvent(POOL_SWIM).length)

  const back = createWorkoutIndexDisplayConditionList(list, POOL_SWIM)!
  expect(back.map(({ order }) => order)).toEqual(list.map((_, order) => order))
  expect(createIndexInformationList(back, POOL_SWIM)).toEqual(list)
  // A sport without a list gives undefined, even for an empty array.
  expect(createIndexInformationList([], TRANSITION)).toBeUndefined()
})

test('every list shows something, and no column twice', () => {
  expect(listEvent).toHaveLength(15)
  for (const event of listEvent) {
    const columns = defaultIndexInformatinListOfEvent(event)
    // Changing one result must not reach the next call's defaults.
    columns[0].isDisplay = false
    expect(defaultIndexInformatinListOfEvent(event)[0].isDisplay).toBe(true)
    expect(new Set(indexesOfEvent(event)).size).toBe(columns.length)
    expect(indexesOfEvent(event)).not.toContain(Column.DATE_AND_TIME)
  }
  expect(defaultIndexInformatinListOfEvent(MULTI_RUN)).toEqual([])
})

test('distances are metres in a pool, and the pace of a swim is for a hundred of them', () => {
  const { METRIC, YARDPOND } = UnitSystem
  const unitOf = (column: Column, event: WorkoutEvent, system = METRIC) =>
    new IndexInformation(column, true).info(event, system).unit?.slice(-3)
  // Each row has the distance and pace keys in metric, then the same two in the other system, by
  // their last three characters.
  const cases = [
    [RUN, '051', '053', '050', '052'],
    [POOL_SWIM, '437', '440', '438', '441'],
    [MULTI_POOL_SWIM, '437', '440', '438', '441'],
    [OPEN_WATER_SWIM, '051', '440', '050', '441'],
  ] as const
  for (const [event, ...units] of cases) {
    const shown = [METRIC, YARDPOND].flatMap((system) =>
      [Column.DISTANCE, Column.PACE].map((column) => unitOf(column, event, system)),
    )
    expect(shown).toEqual(units)
  }
  expect(new IndexInformation(99 as Column, true).info(RUN, METRIC)).toEqual({ title: '', width: 0 })
})
