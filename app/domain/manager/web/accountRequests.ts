import type { UserInformationData } from '@/domain/entity/account/UserInformationData'
import { WebComponentName as Name } from '@/domain/entity/error/WebComponentName'
import { request } from '@/gateway/ask'
import type { WebComponentServiceImplement } from '@/gateway/web/WebComponentServiceImplement'
import { operation } from './operation'
import type { WebManagerAccess } from './WebManagerAccess'

/** Who the user is to the servers, and what is kept for them there. */
export const accountRequests = (manager: WebManagerAccess, web: WebComponentServiceImplement) => ({
  getUserInfo: manager.plain(Name.GET_USERS, web.getUserInfo),
  setUserInfo: operation(async (userInfo: UserInformationData) => {
    const [accessToken] = await manager.authorize(userInfo.userId!)
    return request(Name.PUT_USERS, web.setUserInfo, accessToken, userInfo)
  }),
  /** Whether the user has joined this service; the account itself may be older. */
  getRegistrationState: operation(async (userId: string) => {
    const state = await manager.askForUser(Name.GET_REGISTRATION_STATE, web.getRegistrationState, userId)
    return state.registrationFlag
  }),
  setRegistrationState: manager.plain(Name.PUT_REGISTRATION_STATE, web.setRegistrationState),
  accountWithdraw: manager.plain(Name.POST_WITHDRAW, web.accountWithdraw),
  getLoginOnetimeKey: manager.plain(Name.POST_LOGIN_ONE_TIME_KEYS, web.getLoginOnetimeKey),

  getAccount: manager.plain(Name.GET_ACCOUNT, web.getAccount),
  setAccount: manager.plain(Name.PUT_ACCOUNT, web.setAccount),
  getApplicationConfig: manager.plain(Name.GET_APPLICATION_CONFIG, web.getApplicationConfig),
  setApplicationConfig: manager.plain(Name.PUT_APPLICATION_CONFIG, web.setApplicationConfig),

  getExternalCooperationList: manager.plain(Name.GET_EXTERNAL_COOPERATION, web.getExternalCooperationList),
  updateExternalCooperation: manager.plain(Name.PUT_EXTERNAL_COOPERATIONS, web.updateExternalCooperation),
  deleteExternalCooperation: manager.plain(Name.DELETE_EXTERNAL_COOPERATIONS, web.deleteExternalCooperation),

  /** Texts under up to three keys; null stands for a key that isn't used. */
  getCustomSettings: manager.plain(Name.GET_CUSTOM_SETTINGS, web.getCustomSettings),
  setCustomSettings: manager.plain(Name.PUT_CUSTOM_SETTINGS, web.setCustomSettings),
  deleteCustomSettings: operation(
    (
      userId: string,
      key1: string,
      key2: string | null,
      key3: string | null,
      client: string | null,
      etag: string | null,
    ) =>
      manager.askForUser(Name.DELETE_CUSTOM_SETTINGS, web.deleteCustomSettings, userId, key1, etag, key2, key3, client),
  ),
})
