import { DateTime } from '@/base/dates'
import { delay } from '@/base/timers'
import { converDataKeyStructure, type SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { SettingUnitType } from '@/domain/entity/deviceSetting/unitText'
import type { WaypointFormat } from '@/domain/usecase/device-setting/formats/builtInFormats'
import { RollbackPoint } from '@/domain/usecase/device-setting/rollbackPoints'
import { checkName } from '@/domain/usecase/device-setting/screen/checkName'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import type { DataClassValueValidateServiceImplement } from '@/domain/usecase/device-setting/session/DataClassValueValidateServiceImplement'
import type { DeviceSettingsAlertUseCaseServiceImplement } from '@/domain/usecase/device-setting/session/DeviceSettingsAlertUseCaseServiceImplement'
import type { MapProvider } from '@/domain/usecase/map/MapProvider'
import type { LocationDetail } from '@/domain/usecase/map/MapView'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { WaypointFormatServiceImplement } from './WaypointFormatServiceImplement'
import { wayPointName } from './wayPointName'

declare module '@/base/registry' {
  interface Services {
    WayPointUseCaseService: WayPointUseCaseServiceImplement
  }
}

/** A way point as the screens show it. */
export interface WayPointItem {
  /** Also what is being typed. */
  name: string
  /** Empty until somebody has found it. */
  address: string
  altitude: number
  isAltitudeEnable: boolean
  /** Free places are in the list too. */
  readonly isEnable: boolean
  readonly altitudeMax: number
  readonly altitudeMin: number
  readonly altitudeInterval: number
}

const NAME_WAIT = 100

/** The way points of the watch. One of them can be edited at a time. */
export class WayPointUseCaseServiceImplement {
  static readonly inject = [
    'DataClassDtoService',
    'WaypointFormatService',
    'DeviceSettingsAlertUseCaseService',
    'DataClassValueValidateService',
    'mapProvider',
    'ApplicationSettingCallService',
  ] as const

  private edited = 0
  private items: WayPointItem[] = []
  /** By place, for as long as the app runs. */
  private readonly addresses = new Map<string, string>()

  constructor(
    private readonly model: DataClassDtoServiceImplement,
    private readonly formats: WaypointFormatServiceImplement,
    private readonly alerts: DeviceSettingsAlertUseCaseServiceImplement,
    private readonly validation: DataClassValueValidateServiceImplement,
    private readonly maps: MapProvider,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getLanguage'>,
  ) {}

  getWayPointList(): WayPointItem[] {
    this.items = this.formats.getFormatAll().map((keys, number) => {
      const { max, min, step } = this.validation.getValidateFormat(converDataKeyStructure(keys.altitudeKey))
      return {
        name: this.getSavedSettingName(number),
        address: '',
        altitude: this.read(keys.altitudeKey),
        isAltitudeEnable: this.read(keys.isAltitudeEnableKey) !== 0,
        isEnable: this.read(keys.isSettingEnableKey) !== 0,
        altitudeMax: max,
        altitudeMin: min,
        altitudeInterval: step,
      }
    })
    return this.items
  }

  /** Fills in the addresses of the list. What nobody knows stays empty. */
  async findAddresses(): Promise<void> {
    const { items } = this
    const find = async (item: WayPointItem, number: number): Promise<void> => {
      const place = this.locationOf(number)
      const key = `${place.lat}_${place.lon}`
      const address = this.addresses.get(key) ?? (await this.maps.address(place, this.settings.getLanguage()))
      if (!address) return
      this.addresses.set(key, address)
      item.address = address
    }
    await Promise.all(items.flatMap((item, number) => (item.isEnable ? [find(item, number)] : [])))
  }

  getAllLocations(): LocationDetail[] {
    return this.items.flatMap(({ isEnable }, number) => (isEnable ? [this.locationOf(number)] : []))
  }

  /** Of the one that is being edited; null until it has a place. */
  getLocation(): LocationDetail | null {
    const place = this.locationOf(this.edited)
    return place.lat || place.lon ? place : null
  }

  /** A free place has none. */
  getSavedSettingName(number: number): string {
    const keys = this.formats.getFormat(number)
    const name = String(this.model.getValue(converDataKeyStructure(keys.nameKey)))
    return name || (this.read(keys.isSettingEnableKey) ? wayPointName(this.model, keys) : '')
  }

  startEditMode(number: number): void {
    this.edited = number
    this.model.startTransaction(RollbackPoint.wayPoint)
  }

  updateLocation(latitude?: number | null, longitude?: number | null): void {
    if (typeof latitude !== 'number' || typeof longitude !== 'number') return
    this.write('latitudeKey', latitude)
    this.write('longitudeKey', longitude)
  }

  /** One outside the limits is put right, and the user hears of it. */
  updateAltitude(value: number): void {
    const key = converDataKeyStructure(this.keys.altitudeKey)
    const name = 'STR_DEVSET_MEASUREMENT_SETTINGS_DISPLAY_ITEM_ALTITUDE'
    this.validation.checkCell(key, value, name, SettingUnitType.noUnit)
    this.write('altitudeKey', value)
    this.item.altitude = this.read(this.keys.altitudeKey)
  }

  updateAltitudeEnable(isOn: boolean): void {
    this.write('isAltitudeEnableKey', isOn ? 1 : 0)
    this.item.isAltitudeEnable = this.read(this.keys.isAltitudeEnableKey) !== 0
  }

  /** Keeps the name that was entered. False where it can't be kept; the user has heard why. */
  async checkSettingName(): Promise<boolean> {
    const others = this.formats.getFormatAll().flatMap((keys, number) => {
      const isOther = number !== this.edited && this.read(keys.isSettingEnableKey) !== 0
      return isOther ? [this.getSavedSettingName(number)] : []
    })
    const error = checkName(this.item.name, others)
    if (error) await this.alerts.showValidationErrorAlert(error)
    else {
      this.write('nameKey', this.item.name)
      await delay(NAME_WAIT)
    }
    return !error
  }

  /** Keeps the changes. */
  endEditMode(): void {
    const { year, month, day, hour, minute, second } = DateTime.now()
    this.write('settingDeviceKey', 0)
    this.write('settingYearKey', year - 2000)
    this.write('settingMonthKey', month)
    this.write('settingDayKey', day)
    this.write('settingHourKey', hour)
    this.write('settingMinuteKey', minute)
    this.write('settingSecondKey', second)
    this.write('isSettingEnableKey', 1)
    this.model.comit(RollbackPoint.wayPoint)
  }

  cancelEditMode(): void {
    this.model.rollback(RollbackPoint.wayPoint)
  }

  isEditUpdate(): boolean {
    const { name } = this.item
    return (
      this.model.isUpdate(RollbackPoint.wayPoint) || (name !== '' && name !== this.getSavedSettingName(this.edited))
    )
  }

  /** A point needs a place and a name. */
  isDisplaySaveButton(): boolean {
    const isPlaced = this.read(this.keys.latitudeKey) !== 0 && this.read(this.keys.longitudeKey) !== 0
    return isPlaced && this.item.name !== '' && this.isEditUpdate()
  }

  private locationOf(number: number): LocationDetail {
    const { latitudeKey, longitudeKey } = this.formats.getFormat(number)
    return { lat: this.read(latitudeKey), lon: this.read(longitudeKey) }
  }

  private get keys(): WaypointFormat {
    return this.formats.getFormat(this.edited)
  }

  private get item(): WayPointItem {
    return this.items[this.edited]
  }

  private read(key: string): number {
    return Number(this.model.getValue(converDataKeyStructure(key)))
  }

  private write(name: keyof WaypointFormat, value: SettingValue): void {
    this.model.setValue(converDataKeyStructure(this.keys[name]), value)
  }
}
