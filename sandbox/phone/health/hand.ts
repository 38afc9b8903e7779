import { DateTime } from '@/base/dates'
import type { HealthStore, Measured } from './HealthStore'

export type HealthView = ReturnType<ReturnType<typeof handOnHealth>['lookAtHealth']>

/** What somebody at the simulated phone sees and does of its health store. Each answers with what is there now. */
export function handOnHealth(store: HealthStore) {
  let answer: ((isAllowed: boolean) => void) | undefined
  store.askPerson = () => new Promise((resolve) => (answer = resolve))

  const lookAtHealth = () => ({
    isSupported: store.isSupported,
    isAsking: answer !== undefined,
    latest: store.latest(5).map(({ title }) => title),
  })
  return {
    lookAtHealth,
    allowHealth(isAllowed: boolean) {
      answer?.(isAllowed)
      answer = undefined
      return lookAtHealth()
    },
    supportHealth(isSupported: boolean) {
      store.isSupported = isSupported
      return lookAtHealth()
    },
    measure([kind, value]: [Measured, number]) {
      store.measure(kind, value, DateTime.local())
      return lookAtHealth()
    },
  }
}
