/*
 * Turns the web component's account calls into operations that take a user id, or a record that
 * holds one, and look up the token themselves. They are fields built while the manager is
 * constructed, which works because the base constructor has set `webComponentService` by then.
 * Calls whose arguments pass straight through use `plain`; the others are written out because they
 * reorder arguments, unwrap the answer or find the user in the record.
 */
import type { UserInformationData } from '@/domain/entity/account/UserInformationData'
import { WebComponentName as Name } from '@/domain/entity/error/WebComponentName'
import { operation, request } from './operation'
import { WebManagerAccess } from './WebManagerAccess'

/** Who the user is to the servers, and what is kept for them there. */
export class WebManagerAccount extends WebManagerAccess {
  readonly getUserInfo = this.plain(Name.GET_USERS, this.webComponentService.getUserInfo)
  /**
   * The user comes from the record, whose `userId` must be set, as nothing checks it here. Only
   * the token is taken from `authorize`, since the web call gets the id inside the record.
   */
  readonly setUserInfo = operation(async (userInfo: UserInformationData) => {
    const web = this.webComponentService
    const [accessToken] = await this.authorize(userInfo.userId!)
    return request(Name.PUT_USERS, web.setUserInfo.bind(web), accessToken, userInfo)
  })
  /** Whether the user has joined this service; the account itself may be older. */
  readonly getRegistrationState = operation(async (userId: string) => {
    const state = await this.askForUser(
      Name.GET_REGISTRATION_STATE,
      this.webComponentService.getRegistrationState,
      userId,
    )
    // Callers get the bare flag, not the record around it.
    return state.registrationFlag
  })
  readonly setRegistrationState = this.plain(Name.PUT_REGISTRATION_STATE, this.webComponentService.setRegistrationState)
  readonly accountWithdraw = this.plain(Name.POST_WITHDRAW, this.webComponentService.accountWithdraw)
  readonly getLoginOnetimeKey = this.plain(Name.POST_LOGIN_ONE_TIME_KEYS, this.webComponentService.getLoginOnetimeKey)

  readonly getAccount = this.plain(Name.GET_ACCOUNT, this.webComponentService.getAccount)
  readonly setAccount = this.plain(Name.PUT_ACCOUNT, this.webComponentService.setAccount)
  readonly getApplicationConfig = this.plain(Name.GET_APPLICATION_CONFIG, this.webComponentService.getApplicationConfig)
  readonly setApplicationConfig = this.plain(Name.PUT_APPLICATION_CONFIG, this.webComponentService.setApplicationConfig)

  readonly getExternalCooperationList = this.plain(
    Name.GET_EXTERNAL_COOPERATION,
    this.webComponentService.getExternalCooperationList,
  )
  readonly updateExternalCooperation = this.plain(
    Name.PUT_EXTERNAL_COOPERATIONS,
    this.webComponentService.updateExternalCooperation,
  )
  readonly deleteExternalCooperation = this.plain(
    Name.DELETE_EXTERNAL_COOPERATIONS,
    this.webComponentService.deleteExternalCooperation,
  )

  /** Texts under up to three keys; null stands for a key that isn't used. */
  readonly getCustomSettings = this.plain(Name.GET_CUSTOM_SETTINGS, this.webComponentService.getCustomSettings)
  readonly setCustomSettings = this.plain(Name.PUT_CUSTOM_SETTINGS, this.webComponentService.setCustomSettings)
  /**
   * Callers give the etag last, but the web call wants it right after the first key, so `plain`
   * would not do. Keys a, b and null with client c and etag e go out as a, e, b, null, c. Nearly
   * all are `string | null`, so the type checker would miss a swap.
   */
  readonly deleteCustomSettings = operation(
    (
      userId: string,
      key1: string,
      key2: string | null,
      key3: string | null,
      client: string | null,
      etag: string | null,
    ) =>
      this.askForUser(
        Name.DELETE_CUSTOM_SETTINGS,
        this.webComponentService.deleteCustomSettings,
        userId,
        key1,
        etag,
        key2,
        key3,
        client,
      ),
  )
}
