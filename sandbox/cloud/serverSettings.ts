import type { ServerSettingsValues } from '@/base/ServerSettings'

/** The settings with which the app finds a local cloud. */
export const localServerSettings = (cloud: string): ServerSettingsValues => ({
  CommonPF: {
    UI_PATH: `${cloud}/account`,
    SERVER_PATH: cloud,
    ISSUER: cloud,
    CLIENT_ID: '0123456789abcdef0123456789abcdef',
    CLIENT_SECRET: 'onlyForTheLocalCloud'.padEnd(64, '0'),
    REDIRECT_URI: 'orvanta://login',
    WANTS_PROOF_KEY: true,
  },
  Orvanta: { SERVER_PATH: `${cloud}/1/halcyx` },
  Wellness: { SERVER_PATH: `${cloud}/1/wellness` },
  Pacemira: { SERVER_PATH: `${cloud}/pacemira/user/view`, SERVER_PATH2: `${cloud}/pacemira/user` },
  Portal: { NEWS: `${cloud}/app/info`, DOMAIN: `${cloud}/portal`, PUBLIC: `${cloud}/public` },
  Download: { SERVER_PATH: `${cloud}/dsc/du/01/DriverUpdateInfo?PR=orvanta&CTI=0&LG2=en`, IS_STAGING: false },
  Share: { SERVER_PATH: `${cloud}/1/orvanta` },
  Store: { iOS: `${cloud}/store/ios`, Android: `${cloud}/store/android` },
  TIME_OUT: 60_000,
  GA: 'debug',
  Map: {
    KEYS: { iOS: 'onlyForTheLocalCloud'.padEnd(64, '1'), Android: 'onlyForTheLocalCloud'.padEnd(64, '2') },
    PICTURE_PATH: cloud,
    ADDRESS_PATH: cloud,
  },
})
