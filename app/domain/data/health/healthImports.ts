import type { DateTime } from '@/base/dates'
import type { HealthPlatformAccess } from './HealthPlatformAccess'
import { importBodyValues } from './importBodyValues'
import { importMeals } from './importMeals'

/**
 * What others measured goes to the web first and from there, with the ids that it has got, into the phone's database.
 * Imports tell how many percent are done.
 */
export const healthImports = (access: HealthPlatformAccess) => ({
  importExternalBodyWeights: (from: DateTime, to: DateTime) =>
    importBodyValues(access, from, to, {
      kind: 'weight',
      amountOf: ({ bodyWeight }) => bodyWeight,
      measured: access.health.getBodyWeights.bind(access.health),
      list: access.webManager.getBodyWeights,
      send: access.webManager.setBodyWeight,
      store: (own) => own.setBodyConditionWeight,
    }),

  importExternalBodyFats: (from: DateTime, to: DateTime) =>
    importBodyValues(access, from, to, {
      kind: 'fat',
      amountOf: ({ bodyFat }) => bodyFat,
      measured: access.health.getBodyFats.bind(access.health),
      list: access.webManager.getBodyFats,
      send: access.webManager.setBodyFat,
      store: (own) => own.setBodyConditionFat,
    }),

  /** What was eaten. */
  importExternalCalorieConsume: (from: DateTime, to: DateTime) => importMeals(access, from, to),
})
