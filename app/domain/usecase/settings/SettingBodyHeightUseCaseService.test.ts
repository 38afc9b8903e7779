/*
 * Runs the height service against the web manager and database that `withWebManager` provides, and
 * follows one user's height through both syncs.
 */
import { expect, test } from 'vitest'
import { withWebManager } from '@sandbox/cloud/withWebManager'
import { SettingBodyHeightUseCaseService } from './SettingBodyHeightUseCaseService'

const { its, web, datastore, main, call } = withWebManager()

test('the height goes to the web and from there to the phone, which keeps its own while the web has none', async () => {
  // Makes a new service for each step, so whatever carries over is in the stores.
  const use = <Result>(act: (height: SettingBodyHeightUseCaseService, user: string) => Result) =>
    its.page.run(() => act(new SettingBodyHeightUseCaseService(web.manager, datastore), web.user))
  expect(await use((height, user) => height.hasBodyHeightInDB(user))).toBe(false)
  // A level other than 1, to show below that writing a height replaces it.
  await main(datastore.setWellnessBasicInfo, web.user, { height: 160, physicalActivityLevel: 3 })
  expect(await use((height, user) => height.syncBodyHeightFromWebToDB(user))).toBeNull()
  expect(await use((height, user) => height.getBodyHeightFromDB(user))).toBe(160)

  expect(await use((height, user) => height.syncBodyHeightToWebToDB(user, 171.5))).toBe(171.5)
  const stored = { height: 171.5, physicalActivityLevel: 1 }
  expect(await main(datastore.getWellnessBasicInfo, web.user)).toMatchObject(stored)
  expect(await call(web.manager.getWellnessBasicInfo, web.user)).toMatchObject(stored)
  // Empties the phone alone; the 171.5 that comes back can only be the web's.
  await main(datastore.setWellnessBasicInfo, web.user, { height: null })
  expect(await use((height, user) => height.syncBodyHeightFromWebToDB(user))).toBe(171.5)
  expect(await use((height, user) => height.hasBodyHeightInDB(user))).toBe(true)
})
