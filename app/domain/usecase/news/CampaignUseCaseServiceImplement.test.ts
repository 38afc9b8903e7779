import { beforeEach, expect, test } from 'vitest'
import { Registry } from '@/base/registry'
import { ServerSettings } from '@/base/ServerSettings'
import { CountryCode, LanguageCode } from '@/domain/entity/constant/settings'
import type { DeviceManagerImplement } from '@/domain/manager/device/DeviceManagerImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import { Refusal } from '@sandbox/cloud/Refusal'
import { withWebManager } from '@sandbox/cloud/withWebManager'
import type { CampaignUseCaseServiceImplement } from './CampaignUseCaseServiceImplement'
import news from './module'

const { its, web } = withWebManager()
let campaigns: CampaignUseCaseServiceImplement
let watch: object | null

beforeEach(() => {
  watch = null
  // Importance is the second argument, so the ids 7, 8 and 9 with 1, 5 and 3 have to come out as
  // 8, 9, 7.
  const banner = (id: number, importance: number, force_flag = false) =>
    ({ id, importance, force_flag, content: '', url_sp: `popup/${id}`, publication_date: '' }) as const
  // Replaces the whole list in place, so that nothing published by default or by an earlier test
  // is left in it.
  web.cloud.published.banners.splice(0, Infinity, banner(7, 1), banner(8, 5, true), banner(9, 3))
  campaigns = new Registry(news)
    .put('ApplicationSettingCallService', {
      getUserId: () => web.user,
      getLanguage: () => LanguageCode.FR_CA,
      getCountry: () => CountryCode.CA,
    } as ApplicationSettingCallServiceImplement)
    .put('webManagerService', web.manager)
    .put('deviceManager', {
      // Answers by callback, as the use case wraps the manager with `promised`. It reads `watch`
      // at each call, so a test can pair one later without building the service anew.
      getPairingInformation: (found: (paired: object | null) => void) => found(watch),
    } as DeviceManagerImplement)
    .get('campaignUseCaseService')
})
const find = () => its.page.run(() => campaigns.getCampaigns())

test('the most important campaign comes first; one that the user has turned down stays so', async () => {
  await its.page.run(() => campaigns.setCampaignNeverShowAgain('9', true))
  // Stores an explicit "false" for 7, which has to count the same as 8, for which nothing is
  // stored.
  await its.page.run(() => campaigns.setCampaignNeverShowAgain('7', false))
  const series = await find()
  const page = (id: number) => `${ServerSettings.Portal.PUBLIC}/popup/${id}`
  expect(series.campaigns).toEqual([
    { id: '8', url: page(8), isVisit: false, forceFlag: true },
    { id: '9', url: page(9), isVisit: true, forceFlag: false },
    { id: '7', url: page(7), isVisit: false, forceFlag: false },
  ])
  expect(series.isShowCampaignRequired()).toBe(true)
  // With 9 turned down above, this leaves none of the three to show.
  for (const id of ['7', '8']) await its.page.run(() => campaigns.setCampaignNeverShowAgain(id, true))
  expect((await find()).isShowCampaignRequired()).toBe(false)
})

test('the servers learn for whom they choose, as far as it is known', async () => {
  const asked = async () => {
    await find()
    // The journal still holds the requests of earlier calls, so the last one is taken.
    const path = web.cloud.journal.findLast((one) => one.includes('/advertisements/'))!
    return Object.fromEntries(new URLSearchParams(path.split('?')[1]))
  }
  const phone = { language: 'fr-CA', country: 'CA', os: 'iOS', os_version: '17.5', orvapp_name: 'Orvanta iOS' }
  const alone = await asked()
  expect(alone).toMatchObject(phone)
  // `toMatchObject` lets additional parameters pass, so the absence of the watch's name needs a
  // check of its own.
  expect(Object.keys(alone)).not.toContain('product_name')
  watch = { getDeviceName: () => 'T-447', firmwareInfo: { version: '1.10' } }
  expect(await asked()).toMatchObject({ ...phone, product_name: 'T-447' })
})

test('a question that stays unanswered leaves no campaign at all', async () => {
  // The list of campaigns itself arrives; what fails is the question whether the first of them was
  // turned down. That alone must empty the result. The fault is used up by one request, so the
  // second call finds all three.
  web.cloud.faults.answer(
    'GET /1/halcyx/users/' + web.user + '/custom_settings/',
    new Refusal(500, 'internal_server_error'),
  )
  expect((await find()).campaigns).toEqual([])
  expect((await find()).campaigns).toHaveLength(3)
})
