import type { LanguageCode } from '@/base/LocaleUtility'

/** A watch that somebody can choose to pair. */
export interface DeviceModel {
  /** The key of its name. */
  readonly title: string
  /** The name of the model, by which everything else knows it. */
  readonly item: string
}

const model = (item: string, title: string): DeviceModel => ({ title, item })

export const DeviceModelList = {
  RK200: model('RK-200', 'STR_PAIRING_MODEL-000'),
  RK220: model('RK-220', 'STR_PAIRING_MODEL-001'),
  RK400: model('RK-400', 'STR_PAIRING_MODEL-002'),
  RK500: model('RK-500', 'STR_PAIRING_MODEL-003'),
  RK600: model('RK-600', 'STR_PAIRING_MODEL-004'),
  RK620: model('RK-620', 'STR_PAIRING_MODEL-005'),
  RK700: model('RK-700', 'STR_PAIRING_MODEL-006'),
  RK750: model('RK-750', 'STR_PAIRING_MODEL-007'),
  T27: model('T-27', 'STR_PAIRING_MODEL-011'),
  T60: model('T-60', 'STR_PAIRING_MODEL-012'),
  T67: model('T-67', 'STR_PAIRING_MODEL-013'),
  T400: model('T-400', 'STR_PAIRING_MODEL-014'),
  T407: model('T-407', 'STR_PAIRING_MODEL-015'),
  T450: model('T-450', 'STR_PAIRING_MODEL-016'),
  T447: model('T-447', 'STR_PAIRING_MODEL-017'),
  N450: model('N-450', 'STR_PAIRING_MODEL-018'),
  T467: model('T-467', 'STR_PAIRING_MODEL-020'),
} as const

const { RK200, RK220, RK400, RK500, RK600, RK620, RK700, RK750 } = DeviceModelList
const { T27, T60, T67, T400, T407, T450, T447, N450, T467 } = DeviceModelList

/** Where these watches were sold. */
const modelsInAmerica = [T467, T447, T407, T67, T27, RK700, RK600, RK500, RK200]
export const modelsByLanguage: Readonly<Record<LanguageCode, readonly DeviceModel[]>> = {
  ja: [N450, T450, T400, T60, RK750, RK700, RK620, RK600, RK500, RK400, RK220, RK200],
  en: modelsInAmerica,
  'fr-CA': modelsInAmerica,
  'zh-TW': [N450, T400, RK750, RK700, RK600, RK400, RK200],
}

/** They all begin to look for a phone in the same way, from the menu. */
export const FY17_MODELS: ReadonlySet<string | null> = new Set(
  [N450, T467, T450, T447, T407, T400, T67, T60].map(({ item }) => item),
)
