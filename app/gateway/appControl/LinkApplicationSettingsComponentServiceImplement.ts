/*
 * Passes on what the shell tells about a return from another service. One callback hears both the
 * kick and, later, the return, so it must look at the result before it uses the rest.
 */
import { callAppControl, resultOf } from './callAppControl'
import { LinkApplicationSettingsResultsType as Result } from './LinkApplicationSettingsResultsType'

declare module '@/base/registry' {
  interface Services {
    linkApplicationSettingsComponentService: LinkApplicationSettingsComponentServiceImplement
  }
}

type Callback = (
  result: Result,
  state: string | null | undefined,
  code: string | null | undefined,
  sid?: number,
) => void

/** The way back from the page on which somebody lets another fitness service have their workouts. */
export class LinkApplicationSettingsComponentServiceImplement {
  linkedApp(callback: Callback): void {
    callAppControl('LINKEDAPP_SET_CALLBACK', [], (answer) => {
      const result = resultOf(answer)
      // The kick and the failures come with nulls and a `sid` of 0.
      if (result === Result.RETURN_SUCCESS) callback(result, answer?.state, answer?.code, answer?.sid)
      else callback(result, null, null, 0)
    })
  }
}
