import type { Scope } from '@/base/Scope'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { LocationDetail, MapData, ShownWorkout } from '@/domain/usecase/map/MapDataDefinitions'
import { getBounds, getDistance, rangeOf } from '@/domain/usecase/map/track'
import { sportLook } from '@/ui/shared/drawing/sports'
import { AbstractMap, type MapOptions } from './AbstractMap'
import { createPushPinList, getLapThinningThreshold, keyOf, type PinStyle } from './routePins'

const [ROUTE, GRAY_ROUTE] = ['var(--s-run)', '#a9a9a9']

/** The route of a workout, and a marker that runs along it while a finger moves over the workout's graph. */
export class WorkoutMap extends AbstractMap {
  private data: MapData | null = null
  private readonly lines = this.addLayer()
  /** One of these two is shown: with all numbers of laps, or with some. */
  private readonly full = this.addLayer()
  private readonly thinned = this.addLayer()
  private readonly ends = this.addLayer()
  private readonly current = this.addLayer()
  private lapThinningThreshold = 0
  private moveMarker?: (place: LocationDetail) => void
  private readonly stopListening: readonly (() => void)[]

  /** The graph tells through the scope of their screen where the finger is. */
  constructor(element: HTMLElement, scope: Scope, options?: MapOptions) {
    super(element, options)
    this.onViewChangeEnd(() => this.switchLapLayers())
    this.stopListening = [
      scope.on('change-graph', (...place) => this.updateWaypoint(...place)),
      scope.on('reset-graph', () => this.current.show(false)),
    ]
  }

  /** Takes the place of what was drawn before. */
  draw(workout: ShownWorkout, { keepsView = false } = {}): void {
    const { event, data, multiSportsAllData: session, multiSportsOnePosition: position } = workout
    for (const layer of [this.lines, this.full, this.thinned, this.ends, this.current]) layer.clear()
    this.data = data
    const own = data.locationsList
    const all = [...(session?.locationsList ?? []), ...own]

    let count = 0
    const add = (route: MapData, colour: string, style: PinStyle): void => {
      if (!route.locationsList.length) return
      this.lines.addLine(route.locationsList, colour)
      const { ends, full, thinned } = createPushPinList(route, style)
      ends.forEach((pin) => this.ends.addPin(pin))
      full.forEach((pin) => this.full.addPin(pin))
      thinned.forEach((pin) => this.thinned.addPin(pin))
      count += ends.length + full.length
    }
    if (session) add(session, GRAY_ROUTE, { isSession: true, isGray: true, taken: new Set(own.map(keyOf)) })
    add(data, ROUTE, { isSession: event === WorkoutEvent.MULTI_SPORTS, position })
    const icon = `./resource/img/event/small/${sportLook(event).picture}.svg`
    this.moveMarker = own.length ? this.current.addPin({ place: own[0], icon, anchor: [13, 13] }) : undefined
    this.current.show(false)

    const { north, south, west, east } = rangeOf(all)
    const diagonal = getDistance({ lat: south, lon: west }, { lat: north, lon: east })
    this.lapThinningThreshold = getLapThinningThreshold(diagonal, count)
    if (!keepsView) this.aim(getBounds(all))
    this.switchLapLayers()
  }

  /** Puts the marker where the graph's cursor is: at one of the `size` values, or laps, that the graph shows. */
  updateWaypoint(kind: string, index: number, size: number): void {
    const { locationsList = [], lapPoint = [] } = this.data ?? {}
    const lapEnd = index < lapPoint.length - 1 ? lapPoint[index] : locationsList.length - 1
    const place = locationsList[kind === 'lap' ? lapEnd : Math.floor((locationsList.length * index) / size)]
    if (!place) return
    this.moveMarker?.(place)
    this.current.show()
    if (!this.holds(place)) this.centreOn(place)
  }

  override dispose(): void {
    this.stopListening.forEach((stop) => stop())
    super.dispose()
  }

  private switchLapLayers(): void {
    const hasRoom = this.zoom > this.lapThinningThreshold
    this.full.show(hasRoom)
    this.thinned.show(!hasRoom)
  }
}
