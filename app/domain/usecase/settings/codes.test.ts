/*
 * Pins down how language and country codes are translated between the phone, the app, the web and
 * the account platform, and which addresses are built from them. Unknown or missing codes must end
 * in a default instead of an error. The expected values are written out, so a changed mapping or
 * query parameter shows up here.
 */
import { expect, test } from 'vitest'
import { LocaleUtility } from '@/base/LocaleUtility'
import { ServerSettings } from '@/base/ServerSettings'
import { LanguageCode } from '@/domain/entity/constant/settings'
import { CommonPlatformAdapter } from './CommonPlatformAdapter'
import { CommonPlatformUIURL } from './CommonPlatformUIURL'

// The first column holds several tags parted by spaces, each tried alone. Regional variants
// without an entry of their own fall back: 'fr-FR' gives 'en', though 'fr-CA' is kept.
test.each([
  ['ja-JP ja_JP ja JA', 'ja'],
  ['en-GB en zh-CN fr-FR fr de zh-Hant-TW x', 'en'],
  ['fr-CA FR-ca', 'fr-CA'],
  ['zh-TW', 'zh-TW'],
])('phones that speak %s get %s', (tags, language) => {
  for (const tag of tags.split(' ')) expect(LocaleUtility.getCompatibleLanguage(tag)).toBe(language)
})

test('the web has codes of its own for languages, the account platform for countries too', () => {
  const toWeb = LocaleUtility.languageCodeToWEBAPILanguageCode
  // Case matters on this path: 'fr-ca' isn't recognised and becomes 'en-US', whereas
  // `commonPFLocale` below turns 'zh-tw' into 'zh-TW'.
  expect(['en', 'ja', 'en-US', 'fr-ca'].map(toWeb)).toEqual(['en-US', 'ja', 'en-US', 'en-US'])
  expect(['en-US', 'fr-CA', 'en', 'de'].map(LocaleUtility.webAPILanguageCodeToLanguageCode)).toEqual([
    'en',
    'fr-CA',
    'en',
    'en',
  ])
  const { appLocale, commonPFLocale, appCountry, commonPFCountry } = CommonPlatformAdapter
  for (const language of Object.values(LanguageCode)) {
    // Each language the app offers must survive the round trip, or a saved choice would come back
    // as another.
    expect(LocaleUtility.webAPILanguageCodeToLanguageCode(toWeb(language))).toBe(language)
    expect(appLocale(commonPFLocale(language))).toBe(language)
  }
  expect(['zh-tw', 'xx', '', null, undefined].map(commonPFLocale)).toEqual(['zh-TW', 'en', 'en', 'en', 'en'])
  for (const convert of [appCountry, commonPFCountry]) {
    expect(['jp', 'BR', '', null, undefined].map(convert)).toEqual(['JP', 'US', 'US', 'US', 'US'])
  }
})

test('pages of the account platform have everything in their address but the client’s secret', () => {
  const { UI_PATH, CLIENT_ID, CLIENT_SECRET } = ServerSettings.CommonPF
  const client = `client_id=${CLIENT_ID}&redirect_uri=orvanta%3A%2F%2Flogin&scope=openid%20halcyx%20gps.run`
  const { loginURL, signUpURL, accountMaintenanceURL, resetPasswordURL, migrationURL, serviceWithdrawalURL } =
    CommonPlatformUIURL
  // 's&s' and 'k/k' hold reserved characters, which must arrive as %26 and %2F.
  const addresses = [
    loginURL('ja', 'JP', 's&s'),
    signUpURL('fr-ca', 'BR', 's'),
    accountMaintenanceURL('k/k'),
    resetPasswordURL('zh-TW'),
  ]
  expect(addresses).toEqual([
    `${UI_PATH}/login/?response_type=code&${client}&prompt=login&state=s%26s&ui_locales=ja&countries=JP&preset_email_address=false&description=login&enable_ledra_id=select_migration`,
    `${UI_PATH}/login/?response_type=code&${client}&prompt=register&state=s&ui_locales=fr-CA&countries=US`,
    `${UI_PATH}/dashboard/?login_onetime_key=k%2Fk`,
    `${UI_PATH}/resetPassword/?ui_locales=zh-TW`,
  ])
  // These two are checked for the secret alone, not for their form.
  const others = [migrationURL('en', 'k'), serviceWithdrawalURL('en', 'US', 's', 'k')]
  expect([...addresses, ...others].join()).not.toContain(CLIENT_SECRET)
})
