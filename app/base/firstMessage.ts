import { translate, type FilledIn } from './translation'

/** Whether something is wrong, and the message that says so. */
export type Check = readonly [isWrong: boolean, message: string, values: FilledIn]

/** Only the first thing that is wrong is told. */
export function firstMessage(checks: readonly Check[]): string | null {
  const found = checks.find(([isWrong]) => isWrong)
  return found ? translate(found[1], found[2]) : null
}
