import type { DataKeyStructureInterface, SettingValue } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'

declare module '@/base/registry' {
  interface Services {
    DataClassDtoIntervalProgrammableRepeatService: DataClassDtoIntervalProgrammableRepeatServiceImplement
  }
}

type Step = ReadonlyMap<string, SettingValue>

const { programableRepeat, isProgrammable } = DataClass.key.Interval

/** What has no meaning in a step, since another setting says so. */
function unused(step: Step): string[] {
  return ['interval.sprint', 'interval.rest'].flatMap((part) => {
    const [method, target] = ['method', 'target.type'].map((name) => Number(step.get(`${part}.${name}`) ?? 1))
    const ofPace = ['target.value.pace', 'range.time', 'range.onOff']
    const ofTarget = { 1: ofPace, 2: ['target.value.hr'] }[target] ?? [...ofPace, 'target.value.hr']
    // The first two hold the others once more, as the watch packs them.
    return ['target.value', 'range', method === 1 ? 'time' : 'distance', ...ofTarget].map((name) => `${part}.${name}`)
  })
}

function areEqual(one: Step, other: Step): boolean {
  const [unusedHere, unusedThere] = [one, other].map((step) => new Set(unused(step)))
  return [...one].every(
    ([key, value]) =>
      unusedHere.has(key) ||
      (other.has(key) &&
        !unusedThere.has(key) &&
        (typeof value === 'number' ? Number(other.get(key)) === value : String(other.get(key)) === value)),
  )
}

/**
 * The watch keeps a step of an interval as often as it is run. People see it once, with a number of repeats: so the list is
 * turned into such groups while it is being edited.
 */
export class DataClassDtoIntervalProgrammableRepeatServiceImplement {
  static readonly inject = ['DataClassDtoService'] as const

  /** The list that is in groups now. */
  private edited: DataKeyStructureInterface | null = null
  private hasTargets = false

  constructor(private readonly model: DataClassDtoServiceImplement) {}

  /** Whether the steps of this watch can have a goal. */
  setTargetExist(targetExist: 0 | 1): this {
    this.hasTargets = targetExist === 1
    return this
  }

  getTargetExist(): 0 | 1 {
    return this.hasTargets ? 1 : 0
  }

  startTransaction(addKey: DataKeyStructureInterface): void {
    if (this.edited || !addKey.key) return
    const steps = this.readSteps(addKey)
    const groups: { readonly first: number; repeats: number }[] = []
    steps.forEach((step, place) => {
      const group = groups.at(-1)
      if (group && areEqual(steps[group.first], step)) group.repeats++
      else groups.push({ first: place, repeats: 1 })
    })
    this.model.sortAddList(
      addKey,
      groups.map(({ first }) => first),
    )
    groups.forEach(({ repeats }, place) => this.model.setValue(repeatsAt(addKey, place), repeats))
    this.edited = addKey
  }

  commit(): void {
    const addKey = this.edited
    if (!addKey) return
    const groups = Array.from({ length: this.model.getAddedCount(addKey) }, (_, place) => repeatsAt(addKey, place))
    const steps = groups.flatMap((repeats, place) => Array<number>(Number(this.model.getValue(repeats))).fill(place))
    // The limits of each look at all others, so they go back before there are more of them.
    groups.forEach((repeats) => this.model.setValue(repeats, 0))
    const isOn = Number(this.model.getValue({ ...addKey, arrayIndex: 0, key: isProgrammable })) === 1
    this.model.sortAddList(addKey, isOn ? steps : steps.slice(0, 1))
    this.release()
  }

  /** Without turning anything back: the settings themselves are gone. */
  release(): void {
    this.edited = null
  }

  private readSteps(addKey: DataKeyStructureInterface): Step[] {
    const cells = this.model.formats.getAddDataClassFormat(addKey)?.addDataCellList ?? []
    return Array.from(
      { length: this.model.getAddedCount(addKey) },
      (_, arrayIndex) =>
        new Map(cells.map(({ key }) => [key, this.model.getValue({ ...addKey, arrayIndex, key })] as const)),
    )
  }
}

const repeatsAt = (addKey: DataKeyStructureInterface, arrayIndex: number) => ({
  ...addKey,
  arrayIndex,
  key: programableRepeat,
})
