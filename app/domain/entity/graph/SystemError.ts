import { RouterState } from './HalcyxConstants'

/** The work can't go on. */
export class SystemError extends Error {
  override name = 'SystemError'
  isFatal = false

  constructor(
    readonly code: string,
    message: string,
    /** What the server said, if one was asked. */
    readonly apiResponse: unknown,
    cause?: unknown,
  ) {
    super(message, { cause })
  }

  getRouterState(): RouterState {
    return RouterState.TOP
  }
}
