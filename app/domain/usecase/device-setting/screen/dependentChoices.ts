/*
 * Works out what a row can offer from the settings held at the moment of the call: the named sets
 * of a sport, or the way points that are switched on. Both are functions of a model and a place
 * and keep no result, so a later call follows later settings. The value of a set is the low byte
 * of its index, so index 0x0102 gives 2.
 */
import type { Option } from '@/domain/entity/deviceSetting/cellFormats'
import { converDataKeyStructure, type DataKeyStructureInterface } from '@/domain/entity/deviceSetting/dataKeys'
import { DataClass } from '@/domain/entity/deviceSetting/DeviceSettingConst'
import { makeWaypointFormat } from '@/domain/usecase/device-setting/formats/builtInFormats'
import type { ListKind } from '@/domain/usecase/device-setting/formats/recordKeys'
import type { DataClassDtoServiceImplement } from '@/domain/usecase/device-setting/session/DataClassDtoServiceImplement'
import { wayPointName } from '@/domain/usecase/device-setting/special/wayPointName'
import { numberedLists } from './numberedLists'

export type Model = Pick<DataClassDtoServiceImplement, 'getValue' | 'getAddIndexList'>
/** The choices of a row, by the settings that the watch holds now. */
export type Choices = (model: Model, at: DataKeyStructureInterface) => Option[]

const { addKey } = DataClass

/** The numbered sets of a sport. One without a name was never made. */
export const namedSets =
  (kind: ListKind): Choices =>
  (model, at) =>
    model
      .getAddIndexList({ ...at, key: addKey[kind] })
      .map((index) => ({
        value: index & 0xff,
        name: String(model.getValue({ ...at, index, key: numberedLists[kind].name })),
      }))
      .filter(({ name }) => name)

const points = makeWaypointFormat()
/**
 * The value is a point's place in the full list, taken before the filter: with only points 0 and 2
 * enabled, the values are 0 and 2.
 */
export const wayPoints: Choices = (model) =>
  points
    .map((keys, value) => ({ keys, value }))
    .filter(({ keys }) => Number(model.getValue(converDataKeyStructure(keys.isSettingEnableKey))) === 1)
    .map(({ keys, value }) => ({ value, name: wayPointName(model, keys) }))
