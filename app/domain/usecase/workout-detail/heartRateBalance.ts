import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'

export interface HeartRateBalanceRow {
  readonly zone: number
  readonly min?: number | null
  readonly max?: number | null
  /** Seconds; null in every zone where no time was kept. */
  readonly time: number | null
  /** Of the whole time, in per cent. */
  readonly share: number
}

const zones = [5, 4, 3, 2, 1] as const

/** How long the heart beat in each zone, the hardest first. Without either record nothing is known. */
export function getHeartRateBalanceData(
  detail: WorkoutDetailInformationData | null,
  product: WorkoutProductInformationData | null,
): HeartRateBalanceRow[] {
  if (!detail || !product) return zones.map((zone) => ({ zone, time: null, share: 0 }))
  const times = zones.map((zone) => detail[`stayTimeHRZone${zone}`] ?? null)
  const total = times.reduce<number>((all, time) => all + (time ?? 0), 0)
  return zones.map((zone, at) => ({
    zone,
    min: product[`targetHRZone${zone}Lower`],
    max: product[`targetHRZone${zone}Upper`],
    time: total > 0 ? times[at] : null,
    share: total > 0 ? (100 * (times[at] ?? 0)) / total : 0,
  }))
}
