/** The phone's own codes for what can go wrong on the way to a watch. */
export const linkCode = {
  cancelled: 1,
  bluetoothOff: 2002,
  notFound: 3001,
  notConnected: 3002,
  serviceNotFound: 3003,
  connectionTimeout: 3005,
  pairingTimeout: 3007,
  connectionLost: 3101,
  sizeMismatch: 4002,
  notEstablished: 4003,
  invalidParameter: 4004,
  executionFailure: 4006,
  unknownClass: 4101,
  unknownIndex: 4103,
  invalidFilter: 4104,
  invalidOffset: 4106,
  invalidSize: 4107,
  firmwareUpToDate: 4121,
  firmwareChecksum: 4122,
  unreadableWorkout: 4123,
  unknown: 9999,
}

export class LinkError extends Error {
  constructor(
    readonly code: number,
    /** Goes out beside the code. */
    readonly more: object = {},
  ) {
    super(`The watch link failed with ${code}`)
  }
}
