import { delay } from '@/base/timers'
import { InitialSetting } from '@/domain/entity/device/DeviceDataDefine'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import {
  readChangeMarks,
  usableCopies,
  watchUpdatedDataClass,
  writeChangeMarks,
} from '@/domain/entity/deviceSetting/changeMarks'
import {
  isSameClass,
  without,
  type DataClassBinaryData,
  type DataClassHeader,
} from '@/domain/entity/deviceSetting/DataClassBinaryData'
import { updateKey } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { displayCode, isCacheSupported } from '@/domain/entity/deviceSetting/DeviceSettingsUtility'
import { DeviceSettingType } from '@/domain/entity/deviceSetting/DeviceSettingType'
import { mergeChanges } from '@/domain/entity/deviceSetting/mergeChanges'
import { pickUpdateDataClassBinaryList } from '@/domain/entity/deviceSetting/pickUpdateDataClassBinaryList'
import {
  DeviceComponentErrorCode,
  DeviceComponentServiceError,
} from '@/domain/entity/error/DeviceComponentServiceError'
import { DisplayCode } from '@/domain/entity/error/DisplayCode'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { DataStoreServiceImplement } from '@/domain/usecase/device-setting/definitions/DataStoreServiceImplement'
import type { DataClassDtoIntervalProgrammableRepeatServiceImplement } from '@/domain/usecase/device-setting/special/DataClassDtoIntervalProgrammableRepeatServiceImplement'
import type { CacheDataStroeServiceImplement } from '@/domain/usecase/shared/connection/CacheDataStroeServiceImplement'
import type { ModalDialogServiceImplement } from '@/domain/usecase/shared/dialog/ModalDialogServiceImplement'
import { promised, type Promised } from '@/gateway/ask'
import type { DataClassDtoServiceImplement } from './DataClassDtoServiceImplement'
import type { DeviceSettingsAlertUseCaseServiceImplement } from './DeviceSettingsAlertUseCaseServiceImplement'
import type { DeviceSettingsSetUp } from './DeviceSettingsSetUp'
import type { WristDeviceCommunicationServiceImplement } from './WristDeviceCommunicationServiceImplement'

declare module '@/base/registry' {
  interface Services {
    DeviceSettingsUseCaseService: DeviceSettingsUseCaseServiceImplement
  }
}

/** So long a dialog stands that says what is done, or that something has begun. */
const DIALOG_TIME = 500

/**
 * One visit to the settings of the watch. Takes from the watch only what the app has no good copy of, and brings back only
 * what has changed.
 */
export class DeviceSettingsUseCaseServiceImplement {
  static readonly inject = [
    'deviceManager',
    'modalDialogService',
    'DataStoreService',
    'DataClassDtoService',
    'deviceSettingsSetUp',
    'WristDeviceCommunicationService',
    'CacheDataStroeService',
    'DeviceSettingsAlertUseCaseService',
    'DataClassDtoIntervalProgrammableRepeatService',
  ] as const

  private settingType = DeviceSettingType.unknown
  /** Whose settings these are. */
  private modelName = ''
  private firmwareVersion = ''
  /** What the watch is known to have; after a write that broke off, also what it may have. */
  private originalBinaryList: readonly DataClassBinaryData[] = []
  /** What was changed on the watch since the app last had it; null before the watch was asked. Outlives a visit. */
  private deviceUpdateList: readonly DataClassHeader[] | null = null
  private isBusy = false
  private readonly watch: Promised<DeviceManagerImplement>

  constructor(
    deviceManager: DeviceManagerImplement,
    private readonly dialogs: ModalDialogServiceImplement,
    private readonly definitions: DataStoreServiceImplement,
    private readonly dto: DataClassDtoServiceImplement,
    private readonly setUp: DeviceSettingsSetUp,
    private readonly link: WristDeviceCommunicationServiceImplement,
    private readonly cache: CacheDataStroeServiceImplement,
    private readonly alerts: DeviceSettingsAlertUseCaseServiceImplement,
    private readonly intervals: DataClassDtoIntervalProgrammableRepeatServiceImplement,
  ) {
    this.watch = promised(deviceManager)
  }

  /** Whether the watch has to be asked first. If not, the settings are ready to be edited. */
  async isReadDevice(type: DeviceSettingType): Promise<boolean> {
    try {
      const watch = await this.watch.getPairingInformation()
      if (!watch) return true
      await this.open(type, watch, watch.firmwareInfo?.version ?? '')
      const classes = this.definitions.getDeviceUseDataClass(type)
      const copies = this.copiesOf(classes)
      if (copies.length < classes.length) return true
      this.add(copies)
      return false
    } catch {
      // Who then reads the settings hears why.
      return true
    }
  }

  /** Reads the settings and has them ready to be edited. Answers whether they are; if not, the user knows why. */
  startDeviceSettings(type: DeviceSettingType): Promise<boolean> {
    return this.exclusively(async () => {
      const isOpen = await this.read(type, async (watch) => {
        const { version, initialSetting } = await this.link.getFirmware()
        await this.open(type, watch, version ?? '')
        if (this.isCached && initialSetting === InitialSetting.NOT_INIT) await this.link.completeInitialize()
        await this.link.syncProfileSettings()
      })
      if (!isOpen) this.endDeviceSettings()
      return isOpen
    })
  }

  /** Further settings, for a screen that is about to open. Edits stay. */
  async addSettingData(type: DeviceSettingType): Promise<boolean> {
    const missing = this.missingOf(type)
    const copies = this.copiesOf(missing)
    if (copies.length < missing.length) return this.exclusively(() => this.read(type))
    this.add(copies)
    return true
  }

  /** For the notices that the watch shows. Goes on whatever the user answers: the watch may do without some of them. */
  async askForNotices(): Promise<void> {
    await this.watch.setReadPhoneStatePermissionEnabled().catch(() => {})
    await this.watch.setReadContactsPermissionEnabled().catch(() => {})
    await this.watch.setReadCallLogPermissionEnabled().catch(() => {})
  }

  /** Writes what has changed, if the user agrees. Answers whether the watch has it now. */
  sendSettings(): Promise<boolean> {
    return this.exclusively(async () => {
      const agrees = await this.alerts.showConfirmAlert(
        'EMSG_DEVSET_MSG_CONFIRM_OVERWRITE_SETTINGS',
        'GMSG_DEVSET_MSG_CONFIRM_OVERWRITE_SETTINGS',
      )
      if (!agrees || !(await this.write())) return false
      await this.alerts.showAlert('EMSG_DEVSET_MSG_COMPLETE_WRITE_SETTINGS')
      return true
    })
  }

  /** While it talks to the watch, or to the user about that. */
  isShowModal(): boolean {
    return this.isBusy
  }

  /** The next visit asks the watch what was changed there. */
  resetDeviceUpdateInfo(): void {
    this.deviceUpdateList = null
  }

  endDeviceSettings(): void {
    void this.link.bluetoothConnectCancel()
    this.forget()
  }

  private forget(): void {
    this.dto.clear()
    this.intervals.release()
    this.originalBinaryList = []
  }

  /** Nothing is in hand yet. */
  private async open(type: DeviceSettingType, watch: DeviceInformationData, firmwareVersion: string): Promise<void> {
    this.forget()
    this.settingType = type
    this.modelName = watch.getDeviceName() ?? ''
    this.firmwareVersion = firmwareVersion
    await this.definitions.setup(this.modelName, firmwareVersion)
    this.setUp.prepareFor(watch)
    this.dto.startTransaction(updateKey)
  }

  private add(binaries: readonly DataClassBinaryData[]): void {
    this.originalBinaryList = [...this.originalBinaryList, ...this.setUp.addClasses(binaries)]
  }

  private missingOf(type: DeviceSettingType): DataClassHeader[] {
    return without(this.definitions.getDeviceUseDataClass(type), this.dto.formats.getAll())
  }

  private copiesOf(classes: readonly DataClassHeader[]): DataClassBinaryData[] {
    if (!this.isCached) return []
    const copies = usableCopies(this.deviceUpdateList, this.cache.getSyncList(), this.cache.getBinary(classes))
    return copies.filter((one) => !this.definitions.isCutShort(one))
  }

  private get isCached(): boolean {
    return isCacheSupported(this.modelName, this.firmwareVersion)
  }

  private async read(
    type: DeviceSettingType,
    prepare?: (watch: DeviceInformationData) => Promise<void>,
  ): Promise<boolean> {
    const reading = new AbortController()
    const cancel = () => {
      reading.abort(null)
      this.link.cancel()
    }
    const isRead = await this.transfer(
      'EMSG_DEVSET_MSG_READ_SETTINGS',
      DisplayCode.DEVICE_SETTING,
      async (watch) => {
        await prepare?.(watch)
        const binaries = await this.readMissing(type, reading.signal)
        reading.signal.throwIfAborted()
        this.add(binaries)
      },
      cancel,
    )
    // A cancel may come when everything has been read already.
    if (!isRead && (reading.signal.aborted || this.link.isCancelled)) {
      await this.alerts.showAlert('EMSG_DEVSET_MSG_CANCEL_READ_SETTINGS')
    }
    return isRead
  }

  private async readMissing(type: DeviceSettingType, cancelled: AbortSignal): Promise<DataClassBinaryData[]> {
    const missing = this.missingOf(type)
    if (this.isCached && !this.deviceUpdateList && this.cache.getBinary(missing).length) {
      const [{ body }] = await this.link.getDataList([watchUpdatedDataClass], cancelled)
      this.deviceUpdateList = readChangeMarks(body)
    }
    const copies = this.copiesOf(missing)
    const wanted = without(missing, copies)
    const read = await this.inStep(wanted, () => this.readWhole(wanted, cancelled, this.showProgress))
    return [...read, ...copies]
  }

  private async readWhole(...wanted: Parameters<typeof this.link.getDataList>): Promise<DataClassBinaryData[]> {
    const binaries = await this.link.getDataList(...wanted)
    if (!binaries.some((one) => this.definitions.isCutShort(one))) return binaries
    throw new DeviceComponentServiceError(DeviceComponentErrorCode.COMMAND_INSUFFICT_DATA)
  }

  private async write(): Promise<boolean> {
    const { dto } = this
    const now = dto.getDataClassSerialData()
    const changed = pickUpdateDataClassBinaryList(dto.formats.getAll(), this.originalBinaryList, now)
    if (!changed.length) return true
    return this.transfer('EMSG_DEVSET_MSG_WRITE_SETTINGS', displayCode(this.settingType), async () => {
      await this.inStep(changed, async () => {
        const merged = this.merge(changed, await this.readWhole(changed))
        // When the link breaks, the watch may have taken them or not. They are then written again, whatever they hold.
        this.originalBinaryList = [...this.originalBinaryList, ...changed]
        dto.doubt(updateKey, changed)
        await this.link.setDataList(merged, this.showProgress)
        return merged
      })
      this.originalBinaryList = [...without(this.originalBinaryList, changed), ...changed]
      dto.settle(changed)
    })
  }

  /** The watch may have been changed since its settings were read. */
  private merge(
    changed: readonly DataClassBinaryData[],
    onWatch: readonly DataClassBinaryData[],
  ): DataClassBinaryData[] {
    return changed.map((one, place) => {
      const format = this.dto.formats.getAll().find((other) => isSameClass(one, other))!
      const known = this.originalBinaryList.filter((other) => isSameClass(one, other)).map(({ body }) => body)
      return { ...one, body: mergeChanges(format, known, one.body, onWatch[place].body) }
    })
  }

  /**
   * Keeps copies of what is being read or written. The watch's marks are taken back before, so that nothing is missed that
   * somebody changes there meanwhile.
   */
  private async inStep(
    classes: readonly DataClassHeader[],
    transfer: () => Promise<readonly DataClassBinaryData[]>,
  ): Promise<readonly DataClassBinaryData[]> {
    if (!this.isCached || !classes.length) return transfer()
    this.cache.setNotSyncList(classes)
    // A class that stays marked is only read once more.
    await this.link.setDataList([writeChangeMarks(classes)]).catch(() => {})
    const binaries = await transfer()
    this.cache.keepInStep(binaries)
    this.deviceUpdateList = this.deviceUpdateList && without(this.deviceUpdateList, classes)
    return binaries
  }

  private readonly showProgress = (percent: number) => this.dialogs.setChangeProgressValue(percent)

  /** Connects the watch and shows what is under way. Answers whether it was done; if not, the user knows why. */
  private async transfer(
    text: string,
    screen: DisplayCode,
    work: (watch: DeviceInformationData) => Promise<void>,
    cancel?: () => void,
  ): Promise<boolean> {
    const watch = await this.link.connectWatch(screen)
    if (!watch) return false
    this.dialogs.progressDialogOpen(text, null, null, text, null, cancel && 'BTN_CANCEL', cancel)
    const failure = await work(watch).then(
      () => undefined,
      (error: unknown) => ({ error }),
    )
    await delay(DIALOG_TIME)
    this.dialogs.progressDialogClose()
    if (failure) await this.alerts.showErrorAlert(screen, failure.error)
    return !failure
  }

  /** One at a time, whatever it is. */
  private async exclusively(work: () => Promise<boolean>): Promise<boolean> {
    if (this.isBusy) return false
    this.isBusy = true
    try {
      return await work()
    } finally {
      this.isBusy = false
    }
  }
}
