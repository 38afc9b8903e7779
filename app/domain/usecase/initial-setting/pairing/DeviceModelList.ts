import type { LanguageCode } from '@/base/LocaleUtility'
import { watchModels } from '@/domain/entity/device/models'

/** A watch that somebody can choose to pair. */
export interface OfferedModel {
  /** The key of its name. */
  readonly title: string
  /** The name of the model, by which everything else knows it. */
  readonly item: string
  /** It was sold where these are spoken. */
  readonly languages: readonly LanguageCode[]
}

export const DeviceModelList: readonly OfferedModel[] = watchModels
  .flatMap(({ names }) => names)
  .flatMap(({ name, title, languages }) => (title && languages ? [{ item: name, title, languages }] : []))
