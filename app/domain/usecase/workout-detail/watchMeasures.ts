/*
 * Decides from the sport and the watch's model what a workout can show. Both checks use lists of
 * models that lack something, so an unlisted model counts as capable.
 */
import { INCOMPATIBLE_HEART_RATE_DEVICE, VO2MAX_INCOMPATIBLE_DEVICE } from '@/domain/entity/device/models'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import type { WorkoutProductInformationData } from '@/domain/entity/workout/WorkoutProductInformationData'

type Product = WorkoutProductInformationData | null
/**
 * Without a product or model name this is false, so an unknown watch gets neither feature. White
 * space goes first: "AB 12" matches a listed "AB12".
 */
const isOtherThan = (models: readonly string[], product: Product): boolean =>
  !!product?.modelType && !models.includes(product.modelType.replaceAll(/\s/g, ''))

export const isShowVo2Max = (event: WorkoutEvent, product: Product): boolean =>
  (event === WorkoutEvent.RUN || event === WorkoutEvent.MULTI_RUN) && isOtherThan(VO2MAX_INCOMPATIBLE_DEVICE, product)

/** On these watches people set the heart-rate zones. */
export const hasNamedZones = (product: Product): boolean => isOtherThan(INCOMPATIBLE_HEART_RATE_DEVICE, product)
