/** One call of the app, and the ways to answer it. Every answer reaches the app later than its call returns. */
export interface NativeCall {
  /** The name of the calling page. */
  readonly page: string
  readonly action: string
  readonly args: readonly unknown[]
  readonly succeed: (value?: unknown) => void
  readonly fail: (value?: unknown) => void
  /** A success that others may follow. */
  readonly report: (value?: unknown) => void
  /** A failure that other answers may follow. */
  readonly complain: (value?: unknown) => void
}

/** A service of the phone, called by its name from both pages. */
export interface NativeService {
  call(call: NativeCall): void
  /** The page was closed or loaded anew; nobody hears its answers any more. */
  pageGone?(page: string): void
}
