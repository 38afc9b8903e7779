import { translate } from '@/base/translation'
import { DeviceDestinationCode } from '@/domain/entity/device/DeviceDataDefine'
import { modelNamed } from '@/domain/entity/device/models'

/** The last characters, with zeros where there are fewer. */
export const leftpad = (text: number | string, length = 3): string => ('0'.repeat(20) + text).slice(-length)

/** The name by which people know a model: in America some have one of their own. Other texts stay as they are. */
export const deviceName = <Name extends string | null | undefined>(model: Name): Name | string =>
  modelNamed(model)
    ?.names.find(({ name }) => name === model)
    ?.destinations?.includes(DeviceDestinationCode.US)
    ? translate(`STR_DEVICE_NAME_${model}`)
    : model

/** The serial in the name that a watch advertises. It comes from outside: whoever shows it as markup must escape it. */
export function pairingDevice(name: string | null | undefined): string {
  const words = name?.split(' ') ?? []
  if (name?.includes('RK')) return name.length === 6 ? (words[1] ?? '') : translate('STR_PAIRING-202')
  return words.length === 3 || words.length === 4 ? words[words.length - 1] : ''
}
