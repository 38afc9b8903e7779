/** At which sample of the graphs a lap lies. */
export class WorkoutGraphLapIndexData {
  lapNumber?: number | null
  graphIndex?: number | null
}
