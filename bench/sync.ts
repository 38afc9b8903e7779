/*
 * Moves the workouts of a full watch to the phone and then to the web in a simulated world, and
 * reports this process's processor time and the calls per workout. The order of `steps` matters,
 * since the second step takes up what the first one brought.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { TransferWorld } from '@sandbox/TransferWorld'
import { ownWorkOf } from './shared/workOf'

/**
 * Only divides the calls, so it has to agree with what a full watch holds: 2,550 calls would be 10
 * for each workout.
 */
const count = 255
const steps = {
  'from the watch to the phone': 'syncWorkoutSubUseCaseService',
  'from there to the web': 'syncUploadWorkoutSubUseCaseService',
} as const

/** Seconds for the app's own part: the watch, the phone and the servers answer at once. */
export default async function measure(): Promise<[string, number, string, number][]> {
  const folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
  const world = await TransferWorld.open(folder)
  const { log } = console
  // The app notes each of its requests.
  console.log = () => {}
  try {
    world.phone.watches.fill('full')
    const rows: [string, number, string, number][] = []
    for (const [way, step] of Object.entries(steps)) {
      let calls = 0
      // Set anew for each step, so each counts from zero.
      world.decide = () => {
        calls++
      }
      const seconds = (await ownWorkOf(() => world.move(step))) / 1000
      rows.push([`${count} workouts ${way}`, seconds, 's', 4], [`Each workout ${way}`, calls / count, 'calls', 25])
    }
    return rows
  } finally {
    console.log = log
    await world.close()
    rmSync(folder, { recursive: true })
  }
}
