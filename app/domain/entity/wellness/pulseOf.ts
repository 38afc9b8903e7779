/*
 * Turns a measurement from the watch into the record kept on the phone, and joins its raw bytes
 * for the web. The summary supplies the single figures and times, the log the lists. `pulseOf`
 * first copies what the two tables of pairs name, then adds what needs a call, a lookup or a fixed
 * value. `bytesOf` works on the raw data alone, passing the summary before the log and an empty
 * buffer for either that has none.
 */
import { joinBytes } from '@/base/joinBytes'
import { secondsOf } from '@/domain/entity/device/clockMembers'
import { MeasurementLogMode } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceMeasurementData } from '@/domain/entity/device/DeviceMeasurementData'
import type { DeviceMeasurementSummaryData } from '@/domain/entity/device/DeviceMeasurementSummaryData'
import { PulseInformationData } from './PulseInformationData'
import { PulseMeasureMode } from './PulseMeasureMode'
import { PulseUpdateStatus } from './PulseUpdateStatus'

/**
 * Each pair is the record's field, then the summary's: `steps` is taken from `step`. `as const`
 * keeps the names as literals, without which they would be plain strings and couldn't index either
 * object in a typed way.
 */
const amounts = [
  ['upperZoneLimit', 'fatBurnZoneUpper'],
  ['lowerZoneLimit', 'fatBurnZoneLower'],
  ['baseHeartRate', 'basePulse'],
  ['totalHeartRate', 'totalPulseCount'],
  ['exerciseCalorieOut', 'exerciseCalorieOut'],
  ['restCalorieOut', 'restCalorieOut'],
  ['steps', 'step'],
  ['estimateDistance', 'distance'],
  ['measureCycle', 'measurementIntervalPulse'],
  ['trendMeasureCycle', 'measurementIntervalAction'],
] as const
/**
 * The second name is a prefix handed to `secondsOf` with the summary, not a field to be copied, so
 * these pairs can't move to `amounts`.
 */
const durations = [
  ['measureDuration', 'measurementTime'],
  ['belowZoneDuration', 'easyZoneDuration'],
  ['fatBurnZoneDuration', 'fatBurnZoneDuration'],
  ['aerobicZoneDuration', 'aerobicZoneDuration'],
  ['anaerobicZoneDuration', 'anaerobicZoneDuration'],
  ['maximumZoneDuration', 'maximumZoneDuration'],
  ['physicalHighStressDuration', 'physicalHighStressDuration'],
  ['physicalLowStressDuration', 'physicalLowStressDuration'],
  ['mentalHighStressDuration', 'mentalHighStressDuration'],
  ['mentalLowStressDuration', 'mentalLowStressDuration'],
] as const
/**
 * Partial, so a mode not listed here gives an undefined `measureMode` and no error.
 */
const modes: Readonly<Partial<Record<MeasurementLogMode, PulseMeasureMode>>> = {
  [MeasurementLogMode.SIMPLE_MODE]: PulseMeasureMode.SIMPLE,
  [MeasurementLogMode.PULSE_MODE]: PulseMeasureMode.PULSE,
}

/** A measurement as the phone keeps it until the web has it. */
export function pulseOf(summary: DeviceMeasurementSummaryData, log: DeviceMeasurementData): PulseInformationData {
  const pulse = new PulseInformationData()
  for (const [name, given] of amounts) pulse[name] = summary[given]
  for (const [name, prefix] of durations) pulse[name] = secondsOf(summary, prefix)
  // Fills and returns the same object. `vennorMethod` is used only when `quorvelMethod` is null or
  // undefined. `pulseId`, `id` and `etag` aren't set here.
  return Object.assign(pulse, {
    startDatetime: summary.getMeasurementStartDateTime(),
    endDatetime: summary.getMeasurementEndDateTime(),
    measureMode: modes[summary.measurementMode],
    pulseList: log.pulse,
    activityEstimateList: log.actionAnalysis,
    activityTrendList: log.quorvelMethod ?? log.vennorMethod,
    pitchList: log.pitch,
    updateStatus: PulseUpdateStatus.NOT_UPLOAD,
    pulseIndex: summary.index,
  })
}

/** What goes to the web. */
export const bytesOf = (summary: DeviceMeasurementSummaryData, log: DeviceMeasurementData): ArrayBuffer =>
  joinBytes(summary.byteData ?? new ArrayBuffer(0), log.byteData ?? new ArrayBuffer(0)).buffer
