export enum SyncResultCode {
  SUCCESS = 0,
  /** It went through, but a step failed and left something behind. */
  UNSYNCHRONIZED = 0x10,
  ERROR = 0x20,
  CANCEL = 0x90,
  OTHER = 0xff,
}
