import { expect, onTestFinished, test } from 'vitest'
import { ServerSettings } from '@/base/ServerSettings'
import { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import {
  getFirmwareDownloadKey,
  parseAndGetFirmwareDownloadInfo,
  parseFirmwareDowloadInfoList,
} from './firmwareDownload'

const watch = (name: string | null) =>
  Object.assign(new DeviceInformationData('', null, null, null), { getDeviceName: () => name })

test.each([
  ['T-27', 'Android', false, 'T-27 Android Series'],
  ['T-27', 'iOS', true, 'T-27 iOS Pre Series'],
  ['RK-500', 'Uploader', false, 'RK-600/500/400 Uploader Series'],
  ['RK-620', 'iOS', false, 'RK-620 iOS Series'],
  [null, 'iOS', false, null],
] as const)('%s by way of %s, on trial: %s, is listed as "%s"', (name, carrier, IS_STAGING, key) => {
  const { Download } = ServerSettings
  Object.assign(ServerSettings, { Download: { ...Download, IS_STAGING } })
  onTestFinished(() => void Object.assign(ServerSettings, { Download }))
  expect(getFirmwareDownloadKey(watch(name), carrier)).toBe(key)
})

test.each<[lines: string, sections: object[]]>([
  ['\uFEFF [T-27 iOS Series;iOS]\r\nDriverVersion=1.10\rDriverSize=96\n', [{ os: ['iOS'], version: '1.10', size: 96 }]],
  ['[A;;B]', [{ name: 'A', os: ['', 'B'] }]],
  ['[]\n[]', [{ name: '', os: [] }, {}]],
  ['[A]\n[B]C]\n[B', [{ name: 'A' }]],
  ['DriverVersion=1\n[A]\n;DriverVersion=2\n#DriverVersion=3', [{ name: 'A', os: [] }]],
  ['[A]\nDriverLocation=a?b=c\nDriverSize = 10', [{ name: 'A', os: [], location: 'a?b=c' }]],
  ['[A]\nDriverVersion= 1.10\nDriverLocation=\nDriverSize=12ab', [{ version: ' 1.10', location: '', size: 12 }]],
  ['[A]\nDriverSize=-5\n[B]\nDriverSize=ab', [{ size: -5 }, { size: Number.NaN }]],
])('%j is read', (lines, sections) => {
  const read = parseFirmwareDowloadInfoList(lines)
  expect(read).toMatchObject(sections)
  expect(read).toHaveLength(sections.length)
})

test('the first name that begins right is taken', () => {
  const list = ['T-27 iOS Pre Series', 'T-27 iOS Series 2', 'T-27 iOS Series'].map((name) => `[${name}]`).join('\n')
  expect(parseAndGetFirmwareDownloadInfo(list, watch('T-27'), 'iOS')).toMatchObject({ name: 'T-27 iOS Series 2' })
  expect(parseAndGetFirmwareDownloadInfo(list, watch('T-2'), 'iOS')).toBeNull()
  expect(parseAndGetFirmwareDownloadInfo('[null iOS Series]', watch(null), 'iOS')).toBeNull()
})
