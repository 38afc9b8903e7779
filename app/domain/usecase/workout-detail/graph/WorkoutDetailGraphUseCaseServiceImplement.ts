import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { partsOf, type XKind, type YKind } from '@/domain/usecase/workout-detail/partsOfSport'

declare module '@/base/registry' {
  interface Services {
    WorkoutDetailGraphUseCaseService: WorkoutDetailGraphUseCaseServiceImplement
  }
}

/** At most two series, the first on the left axis. `due` is the place of the older one, which gives way to a third. */
export interface GraphChoice {
  readonly series: readonly YKind[]
  readonly due: number
}

const nothing: GraphChoice = { series: [], due: 0 }

/** Both would be bars. */
const areBars = (series: readonly YKind[]): boolean => series.includes('pace') && series.includes('time')

/** A tap on a series takes it out of the graph, or brings it in. */
export function toggle({ series, due }: GraphChoice, kind: YKind): GraphChoice {
  if (series.includes(kind)) return { series: series.filter((other) => other !== kind), due: 0 }
  const place = series.length < 2 ? series.length : due
  const next = [...series.slice(0, place), kind, ...series.slice(place + 1)]
  return { series: areBars(next) ? [kind] : next, due: place ? 0 : 1 }
}

/** Either tells how fast somebody was. */
const isTempo = (kind: YKind): boolean => kind === 'pace' || kind === 'speed'

/** Whoever looks at one workout after the other sees the same series of each. */
export class WorkoutDetailGraphUseCaseServiceImplement {
  /** Somebody who comes back from the large map finds the graph as they left it. */
  chosenAxis?: { readonly workoutId: number; readonly axis: XKind }
  /** What somebody has tapped. What a workout lacks was never chosen against. */
  private last?: { readonly choice: GraphChoice; readonly offered: readonly YKind[] }

  /** What the graph of a workout begins with. A series that it should have but lacks empties the whole choice. */
  initIsGraph(event: WorkoutEvent, isRecorded: (kind: YKind) => boolean): GraphChoice {
    const wanted = this.carriedOver(partsOf(event)?.panels ?? [])
    return wanted.series.every(isRecorded) ? wanted : nothing
  }

  setIsGraph(kind: YKind, choice: GraphChoice, event: WorkoutEvent): GraphChoice {
    this.last = { choice: toggle(choice, kind), offered: partsOf(event)!.panels }
    return this.last.choice
  }

  private carriedOver(offered: readonly YKind[]): GraphChoice {
    const likeOf = (kind: YKind): YKind | undefined =>
      offered.includes(kind) ? kind : isTempo(kind) ? offered.find(isTempo) : undefined
    // Where the two sports have nothing in common, nothing was chosen against either.
    if (!this.last?.offered.some(likeOf)) return { series: offered.slice(0, 1), due: 0 }
    const { series, due } = this.last.choice
    return { series: series.flatMap((kind) => likeOf(kind) ?? []), due }
  }
}
