/*
 * Gives summaries and logs packets of different kinds, so that one is refused where the other is
 * expected.
 */
import { pack, packetLength, unpack } from './packet'
import type { MeasurementLog, MeasurementSummary } from './records'

export const writeMeasurementSummary = (summary: MeasurementSummary): Uint8Array<ArrayBuffer> => pack('S', summary)
export const writeMeasurementLog = (log: MeasurementLog): Uint8Array<ArrayBuffer> => pack('L', log)

/**
 * Bytes behind the packet are ignored, so the whole upload can be passed in to read the summary at
 * its beginning.
 */
export const readMeasurementSummary = (bytes: Uint8Array): MeasurementSummary => unpack('S', bytes)
export const readMeasurementLog = (bytes: Uint8Array): MeasurementLog => unpack('L', bytes)

/** What the app uploads: a summary and, right behind it, its log. */
export const readPulses = (bytes: Uint8Array): { summary: MeasurementSummary; log: MeasurementLog } => ({
  summary: readMeasurementSummary(bytes),
  log: readMeasurementLog(bytes.subarray(packetLength(bytes))),
})
