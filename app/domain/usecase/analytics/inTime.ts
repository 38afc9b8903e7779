import { after } from '@/base/timers'

/** Asks somebody who may never answer. What comes too late is ignored. */
export const inTime = <Answer = void>(
  milliseconds: number,
  ask: (answer: (value: Answer) => void) => void,
): Promise<Answer> =>
  new Promise((resolve, reject) => {
    const cancel = after(milliseconds, () => reject(new Error('Time out.')))
    ask((value) => {
      cancel()
      resolve(value)
    })
  })
