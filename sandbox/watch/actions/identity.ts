/*
 * Tells which model this is and keeps the profile and the goals of its user. Product and hardware
 * answers come from the catalogue entry, while firmware, profile and target are state of the
 * watch. Every write of a profile or a target goes through keep, which checks the whole record
 * before it changes anything.
 */
import { LinkError, linkCode } from '@sandbox/watch/LinkError'
import { withFlags } from '@sandbox/watch/members'
import type { Watch } from '@sandbox/watch/state'
import type { Actions } from './Asked'

/**
 * Keyed by the destination of the model, so '1840' gives 'en'.
 */
const languages: Readonly<Record<string, string>> = { 1840: 'en', 2392: 'ja', 6156: 'zh-CN' }

export const identity: Actions = {
  getProductInformation: ({ model: { name, modelType, destination, grade } }) =>
    withFlags({ productName: name, modelType, destination, language: languages[destination], dataPackage: '1', grade }),
  getHardwareInformation: ({ model: { serialNumber, model, modelType } }) => ({
    ...withFlags({ serialNumber, lotNumber: '0001' }),
    model,
    modelType,
  }),
  getFirmwareInformation: ({ watch }) => withFlags(watch.firmware),
  /** A new version comes by an update only. */
  setFirmwareInformation({ watch }, record: string) {
    watch.firmware.initialSetting = (JSON.parse(record) as Watch['firmware']).initialSetting
  },
  getProfileInfo: ({ watch }) => withFlags(watch.profile),
  setProfileInfo: ({ watch }, profile: string) => keep(watch, 'profile', profile),
  setBioInfo: ({ watch }, profile: string) => keep(watch, 'profile', profile),
  // Writes the same profile as the two calls above, but the serial number comes before the record.
  setUserInfo: ({ watch }, _serialNumber: string, profile: string) => keep(watch, 'profile', profile),
}

export const goals: Actions = {
  getTarget: ({ watch }) => withFlags(watch.target),
  setTarget: ({ watch }, _serialNumber: string, target: string) => keep(watch, 'target', target),
}

/** The watch holds whole units. A fraction says that somebody forgot to convert. */
function keep(watch: Watch, name: 'profile' | 'target', record: string): void {
  const written = JSON.parse(record) as Record<string, unknown>
  for (const member of ['height', 'weight', 'targetWeight']) {
    // A missing or null member counts as 0 and passes. Where a centimetre is 100 raw units, 172.5
    // cm has to arrive as 17250; a bare 172.5 is refused, and so is the text "172".
    const value = written[member] ?? 0
    if (!Number.isInteger(value)) throw new LinkError(linkCode.invalidParameter)
  }
  // The link's own flags come back with what was read.
  const known = Object.entries(written).filter(([member]) => member in watch[name])
  // Members that the record lacks keep their old values.
  watch[name] = { ...watch[name], ...Object.fromEntries(known) }
}
