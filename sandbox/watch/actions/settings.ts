/*
 * Reads and writes the binary settings of the watch, held as base64 under keys of the form
 * class/index, and stores the AGPS data. Reads go through allSettings, while writes land in
 * watch.settings.
 */
import { LinkError, linkCode } from '@sandbox/watch/LinkError'
import { allSettings, fitsClass } from '@sandbox/watch/settingsMemory'
import { changesClass } from '@sandbox/watch/state'
import { isBelow, type Actions } from './Asked'

export const settings: Actions = {
  getBinaryData(asked, dataClass: number, index: number) {
    const memory = allSettings(asked)
    const bytes = memory[`${dataClass}/${index}`]
    if (bytes !== undefined) return bytes
    // The slash keeps class 1 from matching a key such as 12/0.
    const isKnown = Object.keys(memory).some((key) => key.startsWith(`${dataClass}/`))
    throw new LinkError(isKnown ? linkCode.unknownIndex : linkCode.unknownClass)
  },
  setBinaryData(asked, data: ArrayBuffer, dataClass: number, index: number) {
    const key = `${dataClass}/${index}`
    const [old, written] = [Buffer.from(allSettings(asked)[key] ?? '', 'base64'), Buffer.from(data)]
    // Another size passes only if fitsClass accepts it, or if nothing was held before.
    if (old.length && old.length !== written.length && !fitsClass(dataClass, written.length)) {
      throw new LinkError(linkCode.invalidSize)
    }
    // The app takes marks of change back, and sets none.
    const kept = key === changesClass ? written.map((byte, place) => byte & old[place]) : written
    asked.watch.settings[key] = Buffer.from(kept).toString('base64')
  },
  setAGPSDataSetting({ watch, model }, data: ArrayBuffer) {
    if (model.modelType === 'Q710' && isBelow(watch, 1.4)) throw new LinkError(linkCode.unknownClass)
    // A calibration makes one call fail and is over with it, so the next call stores its data.
    if (watch.isCalibrating) {
      watch.isCalibrating = false
      throw new LinkError(linkCode.executionFailure)
    }
    watch.agps = Buffer.from(data).toString('base64')
  },
}
