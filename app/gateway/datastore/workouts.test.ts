import { expect, test } from 'vitest'
import { parseDate } from '@/base/dates'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { WorkoutInformationData } from '@/domain/entity/workout/WorkoutInformationData'
import { withDatabase } from '@sandbox/phone/database/withDatabase'
import { DatastoreComponentServiceImplement } from './DatastoreComponentServiceImplement'
import { ask, type Operation } from './operation'

const { its } = withDatabase()
const datastore = new DatastoreComponentServiceImplement()
const main = <Given extends unknown[], Result>(operation: Operation<Given, Result>, ...given: Given) =>
  its.page.run(() => ask(operation, ...given))

const newWorkout = (members: Partial<WorkoutInformationData>) => Object.assign(new WorkoutInformationData(), members)
const at = (text: string) => parseDate(`${text}+09:00`)

test('a workout is stored with numbers for what it lacks, which nobody sees', async () => {
  const workout = newWorkout({ event: WorkoutEvent.RUN, startDateTime: at('2024-05-01T06:30:00'), rank: 0 })
  const registered = main(datastore.registerWorkoutInfo, 'runner', workout)
  expect(workout).toMatchObject({ distance: null, temperature: null, rank: null })
  const workoutId = await registered
  const text = await new Promise<string>((resolve, reject) =>
    its.page.exec(resolve as () => void, reject, 'DatastoreComponent', 'getWorkoutInfoWithWorkoutId', [workoutId]),
  )
  expect(JSON.parse(text)).toMatchObject({ distance: -1, temperature: -999, rank: 0 })
  expect(await main(datastore.getWorkoutInfoWithWorkoutId, workoutId)).toEqual({
    ...workout,
    workoutId,
    endDateTime: null,
  })
})
