import type { DataKeyStructureInterface, SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'

const { AutoLap } = DataClass.key
const PROGRAMMABLE = 2

/**
 * Between laps of one length and a list of different ones. What was set on the one side comes back with it. One for
 * each edit.
 */
export class AutoLapTypeSwitch {
  private left: readonly (readonly [key: string, value: SettingValue])[] = []
  private hasTurned = false

  /** Before the type itself is set. */
  turn(model: DataClassDtoServiceImplement, at: DataKeyStructureInterface, type: SettingValue): void {
    const [from, to] = [model.getRawValue(at), type].map((value) => Number(value) === PROGRAMMABLE)
    if (from === to) return
    const now = [AutoLap.distance, AutoLap.time, AutoLap.method].map(
      (key) => [key, model.getValue({ ...at, key })] as const,
    )
    this.left.forEach(([key, value]) => model.setValue({ ...at, key }, value))
    this.left = now
    if (to && !this.hasTurned) this.fill(model, { ...at, arrayIndex: 0, key: DataClass.addKey.autoLap })
    this.hasTurned = true
  }

  /** One lap is no list yet. */
  private fill(model: DataClassDtoServiceImplement, list: DataKeyStructureInterface): void {
    if (model.getAddedCount(list) > 1) return
    model.add(list)
    model.add(list)
  }
}
