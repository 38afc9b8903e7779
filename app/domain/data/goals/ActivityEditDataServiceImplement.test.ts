/*
 * Checks the two settings for notices about goals, as they are before and after the user's choice.
 */
import { expect, test } from 'vitest'
import { withDatastore } from '@sandbox/phone/database/withDatastore'
import { ActivityEditDataServiceImplement } from './ActivityEditDataServiceImplement'

const { its, datastore } = withDatastore()
const wanted = (setting?: { canNotifyAchievement: boolean; canNotifyProgress: boolean }) =>
  its.page.run(async () => {
    const edit = new ActivityEditDataServiceImplement(datastore)
    // Without a setting nothing is stored, and the answers are the defaults.
    if (setting) await edit.setSupportActivitySetting('runner', setting)
    return [await edit.canNotifyAchievement('runner'), await edit.canNotifyProgress('runner')]
  })

test('notices about goals are wanted until the user says otherwise', async () => {
  expect(await wanted()).toEqual([true, true])
  // Two different values show that neither setting is stored or read in place of the other.
  expect(await wanted({ canNotifyAchievement: false, canNotifyProgress: true })).toEqual([false, true])
})
