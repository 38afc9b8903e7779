import { LinkError, linkCode } from '@sandbox/watch/LinkError'
import { changesClass } from '@sandbox/watch/state'
import { isBelow, type Actions } from './Asked'

export const settings: Actions = {
  getBinaryData({ watch }, dataClass: number, index: number) {
    const bytes = watch.settings[`${dataClass}/${index}`]
    if (bytes !== undefined) return bytes
    const isKnown = Object.keys(watch.settings).some((key) => key.startsWith(`${dataClass}/`))
    throw new LinkError(isKnown ? linkCode.unknownIndex : linkCode.unknownClass)
  },
  setBinaryData({ watch }, data: ArrayBuffer, dataClass: number, index: number) {
    const key = `${dataClass}/${index}`
    const [old, written] = [Buffer.from(watch.settings[key] ?? '', 'base64'), Buffer.from(data)]
    if (old.length && old.length !== written.length) throw new LinkError(linkCode.invalidSize)
    // The app takes marks of change back, and sets none.
    const kept = key === changesClass ? written.map((byte, place) => byte & old[place]) : written
    watch.settings[key] = Buffer.from(kept).toString('base64')
  },
  setAGPSDataSetting({ watch, model }, data: ArrayBuffer) {
    if (model.modelType === 'Q710' && isBelow(watch, 1.4)) throw new LinkError(linkCode.unknownClass)
    if (watch.isCalibrating) {
      watch.isCalibrating = false
      throw new LinkError(linkCode.executionFailure)
    }
    watch.agps = Buffer.from(data).toString('base64')
  },
}
