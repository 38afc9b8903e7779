import { ServerSettings } from '@/base/ServerSettings'
import { DeviceFirmwareDownloadInformationData } from '@/domain/entity/device/DeviceFirmwareDownloadInformationData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { modelNamed } from '@/domain/entity/device/models'

/** Who brings the firmware to the watch: the app on either phone, or a program on a computer. */
export type FirmwareCarrier = 'iOS' | 'Android' | 'Uploader'

/** The first section of the download site's list that fits; null when none does. */
export function parseAndGetFirmwareDownloadInfo(
  text: string | null,
  deviceInfo: DeviceInformationData,
  carrier: FirmwareCarrier,
): DeviceFirmwareDownloadInformationData | null {
  const key = getFirmwareDownloadKey(deviceInfo, carrier)
  const sections = text === null || key === null ? [] : parseFirmwareDowloadInfoList(text)
  return sections.find(({ name }) => name!.startsWith(key!)) ?? null
}

/** How the name of the watch's section begins, such as "T-27 iOS Series"; null for a watch without a name. */
export function getFirmwareDownloadKey(deviceInfo: DeviceInformationData, carrier: FirmwareCarrier): string | null {
  const model = deviceInfo.getDeviceName()
  if (!model) return null
  const family = modelNamed(model)?.firmware ?? model
  return `${family} ${carrier} ${ServerSettings.Download.IS_STAGING ? 'Pre ' : ''}Series`
}

/** "[name;system;system]" begins a section, "key=value" belongs to it, ";" begins a remark. */
export function parseFirmwareDowloadInfoList(text: string): DeviceFirmwareDownloadInformationData[] {
  const sections: DeviceFirmwareDownloadInformationData[] = []
  for (const line of text.split(/\r\n|\r|\n/).map((one) => one.trim())) {
    if (line.startsWith(';')) continue
    const header = /^\[([^\]]*)\]$/.exec(line)
    if (header) {
      const [name, ...os] = header[1].split(';')
      sections.push(Object.assign(new DeviceFirmwareDownloadInformationData(), { name, os }))
    } else if (sections.length) Object.assign(sections.at(-1)!, readValue(line))
  }
  return sections
}

function readValue(line: string): DeviceFirmwareDownloadInformationData {
  const [key] = line.split('=', 1)
  const value = line.slice(key.length + 1)
  if (key === line) return {}
  if (key === 'DriverVersion') return { version: value }
  if (key === 'DriverLocation') return { location: value }
  return key === 'DriverSize' ? { size: Number.parseInt(value, 10) } : {}
}
