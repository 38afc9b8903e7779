import { UploadFlagDefine } from '@/domain/entity/device/DeviceDataDefine'
import type { SmoothWorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { makeWorkout } from '@sandbox/watch/life/makeWorkout'
import type { Model } from './catalogue'
import { Drawer, type Entry } from './Drawer'
import { fill, keepWorkout, type Contents } from './memory'
import { WatchLink, type LinkSettings } from './WatchLink'

/** What a hand does with the watches: takes one out of the drawer, wears it, carries it away. */
export class Watches {
  readonly link: WatchLink
  /** A connected watch tells the phone that it has something new. */
  whenNew = (): void => {}
  private readonly drawer: Drawer

  constructor(
    file: string,
    private readonly settings: LinkSettings,
  ) {
    this.drawer = new Drawer(file, settings.now())
    this.link = new WatchLink(this.drawer, settings)
  }

  get chosen(): Entry {
    if (!this.drawer.chosen) throw new Error('No watch was taken out yet')
    return this.drawer.chosen
  }

  /** It comes to lie beside the phone, and the others go away. */
  choose(name: string): Model {
    this.drawer.chosen = this.drawer.watches.find(({ model }) => model.name === name)
    for (const entry of this.drawer.watches) this.place(entry, entry === this.drawer.chosen)
    return this.chosen.model
  }

  /**
   * All are as new but one, which was worn for a week: whoever opens the sandbox for the first time finds it beside the
   * phone. The app, in English, has it in its list.
   */
  beginAnew(): void {
    for (const entry of this.drawer.watches) fill(entry, 'new', this.settings.now())
    this.choose('T-67')
    this.fill('week')
  }

  setInRange(isInRange: boolean): void {
    this.place(this.chosen, isInRange)
  }

  setOnCradle(isOnCradle: boolean): void {
    this.chosen.watch.isOnCradle = isOnCradle
    this.drawer.changed()
  }

  fill(contents: Contents): void {
    fill(this.chosen, contents, this.settings.now())
    this.drawer.changed()
  }

  /** A workout that has just ended. */
  record(sport: SmoothWorkoutEvent): void {
    const { watch, model } = this.chosen
    const end = this.settings.now().plus({ seconds: watch.secondsAhead })
    const seed = Math.floor(end.toSeconds())
    const { information } = makeWorkout({ sport, start: end, seed })
    keepWorkout(watch, makeWorkout({ sport, start: end.minus({ seconds: information.measurementTime }), seed }))
    this.drawer.changed()
    if (this.link.connections.has(model.pairingId)) this.whenNew()
  }

  /** What the desk shows. */
  overview() {
    const { chosen, watches } = this.drawer
    return {
      names: watches.map(({ model }) => model.name),
      name: chosen?.model.name,
      isInRange: chosen?.watch.isInRange,
      isOnCradle: chosen?.watch.isOnCradle,
      workouts: chosen?.watch.workouts.length,
      newWorkouts: chosen?.watch.workouts.filter(({ flag }) => flag === UploadFlagDefine.NOT_UPLOADED).length,
    }
  }

  close(): void {
    this.drawer.close()
  }

  private place({ model, watch }: Entry, isInRange: boolean): void {
    if (watch.isInRange === isInRange) return
    watch.isInRange = isInRange
    this.link.moved(model.pairingId)
    this.drawer.changed()
  }
}
