import { writeDecimal } from '@/base/translation'
import { UnitConvertUtil } from '@/base/UnitConvertUtil'
import { TE_NONCOMPLIANT_DEVICE } from '@/domain/entity/device/models'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutDetailInformationData } from '@/domain/entity/workout/WorkoutDetailInformationData'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'

const withoutEffect: ReadonlySet<unknown> = new Set([WorkoutEvent.OPEN_WATER_SWIM, WorkoutEvent.MULTI_OPEN_WATER_SWIM])

/** From 0 to 5. Each class reaches to 0.9 beyond its number, and what lies between two classes belongs to none. */
const CLASS_SIZE = 0.9
const HIGHEST = 5

/** Which of the sentences explains an effect, by the number that the watch has stored for it. */
const messages = [7, 10, 12, 17, 21, 8, 9, 11, 13, 14, 18, 22, 16, 20, 24, 15, 19, 23, 6]

const key = (number: number): string => `STR_TRAINING_EFFECT-${String(number).padStart(3, '0')}`

export interface TrainingEffect {
  readonly value: string
  /** Keys of texts. */
  readonly classification: string
  readonly message: string
}

/** Null where watch or sport know none, and where what is stored makes no sense. */
export function getTEData(
  event: WorkoutEvent,
  product: WorkoutProductInformationData | null,
  detail: WorkoutDetailInformationData | null,
): TrainingEffect | null {
  const { trainingEffect, trainingEffectId } = detail ?? {}
  if (typeof trainingEffect !== 'number' || typeof trainingEffectId !== 'number') return null
  if (withoutEffect.has(event) || !product?.modelType || TE_NONCOMPLIANT_DEVICE.includes(product.modelType)) return null

  const value = UnitConvertUtil.floorFractionDigits(UnitConvertUtil.roundTotalDigits(trainingEffect, 3)!, 2)
  const level = Math.floor(value)
  const isInClass = value >= 0 && (value === HIGHEST || (level < HIGHEST && value <= level + CLASS_SIZE))
  const message = messages[trainingEffectId]
  if (!isInClass || message === undefined) return null
  return {
    value: writeDecimal(UnitConvertUtil.roundFractionDigits(value, 1).toFixed(1)),
    classification: key(level),
    message: key(message),
  }
}
