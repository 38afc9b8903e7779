/*
 * Checks how the text of a data key is taken apart, with its tags in any order or absent.
 */
import { expect, test } from 'vitest'
import { dataClassUniqueKeyAddArrayIndex, dataClassUniqueKeyConvert } from './dataKeys'

// The third set of other2 is 94 * 256 + 2 = 0x5e02. Only the first letter's case is forgiven, so
// RUNNO2 is unknown and gives 0. Of two array indexes the first counts.
test.each([
  ['systemSetting.unit.distance', 0, 0, 0, 'systemSetting.unit.distance'],
  ['lap.method_index:walkNo2', 0, 257, 0, 'lap.method'],
  ['index:other2No3_lap.method', 0, 0x5e02, 0, 'lap.method'],
  ['lap.method_index:No2_arrayIndex:3', 0, 1, 3, 'lap.method'],
  ['classId:0x0012_index:runNo2_arrayIndex:3_key:lap.time', 18, 1, 3, 'lap.time'],
  ['lap.method_index:RUNNO2', 0, 0, 0, 'lap.method'],
  ['lap.method_index:5', 0, 0, 0, 'lap.method'],
  ['lap.method_key:', 0, 0, 0, ''],
  [dataClassUniqueKeyAddArrayIndex(dataClassUniqueKeyAddArrayIndex('add.autoLap', 2), 5), 0, 0, 2, 'add.autoLap'],
  [null, 0, 0, 0, ''],
])('%s names its setting', (text, classId, index, arrayIndex, key) => {
  expect(dataClassUniqueKeyConvert(text)).toEqual({ classId, index, arrayIndex, key })
})
