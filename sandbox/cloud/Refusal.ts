/**
 * A failure that the caller learns by status and code. Thrown, it undoes what the request has written so far; returned
 * as the answer, it leaves it.
 */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    readonly detail?: { readonly id: string; readonly type: number },
  ) {
    super(code)
  }
}
