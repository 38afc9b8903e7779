/** What is reported of a failure that the user saw. Its members are written in this order. */
export class ErrorParam {
  constructor(
    /** As it is shown, or the text that `ErrorIdUtil` makes. */
    public errorCode?: string | number | null,
    /** A `DisplayCode`. */
    public displayId?: number | null,
    public subErrorCode?: string | number | null,
    public errorPhaseCode?: number | null,
  ) {}
}
