import { ErrorParam } from './ErrorParam'

/** Of a synchronisation that nobody looked at. */
export class BackgroundSyncErrorParam extends ErrorParam {
  constructor(errorPhaseCode: number, errorCode: string | null) {
    super(errorCode, null, null, errorPhaseCode)
  }
}
