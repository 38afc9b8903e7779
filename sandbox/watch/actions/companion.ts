/*
 * Answers status, user, time, calibration and firmware calls by reading and changing the watch in
 * place. Two pieces of that state are shared with the settings actions: the choice of
 * syncSmartPhone lies in the settings memory, and isCalibrating is used up by setAGPSDataSetting.
 * Calls that old firmware doesn't know pass requireNewT20 before they touch anything.
 */
import { CommunicationSpeedSetting, type SyncSmartPhoneType } from '@/domain/entity/device/DeviceDataDefine'
import { checksumOf } from '@sandbox/watch/firmwareFile'
import { LinkError, linkCode } from '@sandbox/watch/LinkError'
import { withFlags } from '@sandbox/watch/members'
import { allSettings } from '@sandbox/watch/settingsMemory'
import { timeFromPhone, type Watch } from '@sandbox/watch/state'
import { isBelow, type Actions, type Asked } from './Asked'

/** What only the models do that stay connected. */
export const companion: Actions = {
  getDeviceStatus: ({ watch }) => ({
    isPermissionUpload: watch.permitsUpload,
    isConnectedCradle: watch.isOnCradle,
    communicationSpeedSetting: CommunicationSpeedSetting.HIGH_SPEED,
  }),
  getUserIdSetting: ({ watch }) => ({
    ...(watch.userID !== undefined && { userID: watch.userID }),
    ...withFlags({ bdAddressCompareResult: 0 }),
  }),
  setUserIdSetting({ watch }, record: string) {
    // A null or missing userID clears the user, and getUserIdSetting then leaves the member out.
    watch.userID = (JSON.parse(record) as { userID?: string | null }).userID ?? undefined
  },

  getTimeInformation(asked) {
    requireNewT20(asked.watch, asked.model)
    // The setting is a single byte. Where none is held the buffer is empty, and syncSmartPhone is
    // undefined.
    const [syncSmartPhone] = Buffer.from(allSettings(asked)[timeFromPhone] ?? '', 'base64')
    return { ...asked.watch.time, syncSmartPhone }
  },
  setTimeInformation({ watch, model }, record: string) {
    requireNewT20(watch, model)
    // The byte for the settings memory is split off, so that it doesn't end up in watch.time as
    // well. Time members that the record lacks keep their values.
    const { syncSmartPhone, ...time } = JSON.parse(record) as { syncSmartPhone: SyncSmartPhoneType }
    watch.time = { ...watch.time, ...time }
    watch.settings[timeFromPhone] = Buffer.from([syncSmartPhone]).toString('base64')
  },
  syncTimeInformation: ({ watch }, isTimeWanted: boolean) => setClock(watch, isTimeWanted),
  syncTimeInformationWithoutTimeAdjustmentMethod({ watch, model }, isTimeWanted: boolean) {
    requireNewT20(watch, model)
    setClock(watch, isTimeWanted)
  },

  calibrateAGPSLocation({ watch, model }) {
    requireNewT20(watch, model)
    watch.isCalibrating = true
  },

  async updateFirmware(
    { watch, transfer },
    version: string,
    image: ArrayBuffer,
    _resourceVersion: string,
    resource: ArrayBuffer,
    imageChecksum: number,
    resourceChecksum: number,
  ) {
    // Only a higher version is taken: 1.08 over 1.08 is refused, 1.1 over 1.08 is not.
    if (!isBelow(watch, Number(version))) throw new LinkError(linkCode.firmwareUpToDate)
    const isWhole = (bytes: ArrayBuffer, checksum: number) => checksumOf(new Uint8Array(bytes)) === checksum
    // Both files are checked before the transfer, so a damaged one costs no time and changes
    // nothing.
    if (!isWhole(image, imageChecksum) || !isWhole(resource, resourceChecksum)) {
      throw new LinkError(linkCode.firmwareChecksum)
    }
    // Both files count as one transfer. The version changes only after it, so a broken transfer
    // leaves the old one in place.
    await transfer.pass(0, image.byteLength + resource.byteLength, () => {}, 'writeSize')
    watch.firmware.version = version
    return 'OK'
  },
}

/** The first T-20s know neither time settings nor locations. */
function requireNewT20(watch: Watch, { modelType }: Asked['model']): void {
  // Q716 is also the type of the T-27, which the catalogue lists with 1.10 and which passes. A
  // T-20 at 1.01 fails here until its firmware is updated.
  if (modelType === 'Q716' && isBelow(watch, 1.02)) throw new LinkError(linkCode.unknownClass)
}

/** The daylight saving and the zone are the phone's at any time; the watch has no other. */
function setClock(watch: Watch, isTimeWanted: boolean): void {
  if (isTimeWanted) watch.secondsAhead = 0
}
