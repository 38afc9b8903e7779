import { JSONConverter } from '@/base/JSONConverter'
import { ServerSettings } from '@/base/ServerSettings'
import type { AccessTokenInformationData } from '@/domain/entity/account/AccessTokenInformationData'
import { LoginInformationData } from '@/domain/entity/account/LoginInformationData'
import { WebComponentName } from '@/domain/entity/error/WebComponentName'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { ask, request } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { Operation as WebOperation } from '@/gateway/web/WebComponentFrame'
import type { WebComponentServiceImplement } from '@/gateway/web/WebComponentServiceImplement'
import { finish, operation, required, type Failure, type Operation, type Success } from './operation'
import { validateIdToken } from './validateIdToken'

export type User = [accessToken: string, userId: string]

/** Tokens are never part of it. */
const trace = (text: string): void => console.log(`[WebManager] ${text}`)

/**
 * Lets calls into the web as their user. Who has just signed in is so only for now: their token serves every call of
 * this page, until the login is stored or dropped. Otherwise each user has a token in the phone's database.
 */
export class WebManagerAccess {
  /** Seconds for which a token must still work. */
  readonly margin = 60
  private readonly redirectUri = ServerSettings.CommonPF.REDIRECT_URI
  private accessTokenInformation: AccessTokenInformationData | null = null

  constructor(
    readonly webComponentService: WebComponentServiceImplement,
    readonly datastoreComponent: DatastoreComponentServiceImplement,
  ) {
    const { TIME_OUT, CommonPF, Orvanta, Wellness, Pacemira } = ServerSettings
    webComponentService.settingWebAccess(
      TIME_OUT,
      CommonPF.SERVER_PATH,
      CommonPF.CLIENT_ID,
      CommonPF.CLIENT_SECRET,
      Orvanta.SERVER_PATH,
      Wellness.SERVER_PATH,
      Pacemira.SERVER_PATH,
      Pacemira.SERVER_PATH2,
    )
  }

  /** With the code that the account platform's log-in page gave. Answers who it is. */
  readonly authenticationWithCode = operation(async (code: string) => {
    const { webComponentService: web, redirectUri } = this
    const component = WebComponentName.POST_AUTH_TOKEN_CODE
    const token = await request(component, web.getAuthTokenWithCode, code, redirectUri)
    if (!validateIdToken(token.idToken)) throw new WebManagerError(component)
    return this.useForNow(token)
  })

  readonly authenticationCommonPFWithPassword = operation(async (loginId: string, password: string) => {
    const web = this.webComponentService
    const component = WebComponentName.POST_AUTH_TOKEN_PASS
    return this.useForNow(await request(component, web.getAuthTokenWithPassword, loginId, password))
  })

  /** A sibling service had a log-in of its own; it takes nobody any more. */
  authenticationPacemiraWithPassword(): void {}

  /** Makes the login one that lasts. Without one there is nothing to do, and nothing to tell. */
  saveTemporaryAuthenticationInfo(successCallback: Success, errorCallback: Failure): void {
    const token = this.accessTokenInformation
    if (token) finish(this.saveLogin(token), successCallback, errorCallback)
  }

  invalidTemporaryAuthentication(): void {
    this.accessTokenInformation = null
  }

  private useForNow(token: AccessTokenInformationData): string {
    this.accessTokenInformation = token
    return token.userId!
  }

  private async saveLogin(token: AccessTokenInformationData): Promise<null> {
    await ask(this.datastoreComponent.setAccessTokenInfo, token)
    const login = Object.assign(new LoginInformationData(), { userId: token.userId })
    await ask(this.datastoreComponent.setLoginInfo, login)
    // Somebody else may have signed in by now.
    if (this.accessTokenInformation?.userId === token.userId) this.invalidTemporaryAuthentication()
    return null
  }

  /** One that works for a while yet. */
  protected async getAccessTokenInfo(userId: string): Promise<AccessTokenInformationData> {
    trace('getAccessTokenInfo')
    const temporary = this.accessTokenInformation
    const token = temporary ?? (await this.readToken(userId))
    trace('checkMemoryAccessToken, nowAccessTokenInfo')
    if (this.isValid(token)) {
      trace('checkMemoryAccessToken, validate token')
      return token
    }
    trace('checkMemoryAccessToken, invalidate token')
    const renewed = await this.callGetAuthTokenWithRefreshToken(token, temporary ? 'memory' : 'db')
    // Where the old one is gone by now, the new one serves only the call that has waited for it.
    if (temporary) {
      if (this.accessTokenInformation === temporary) this.accessTokenInformation = renewed
    } else if ((await this.readToken(userId)).refreshToken === token.refreshToken) {
      await ask(this.datastoreComponent.setAccessTokenInfo, renewed)
      trace('setAccessTokenInfo, success')
    }
    return renewed
  }

  private async readToken(userId: string): Promise<AccessTokenInformationData> {
    try {
      return required(await ask(this.datastoreComponent.getAccessTokenInfo, userId))
    } catch (error) {
      trace(`checkMemoryAccessToken, error = ${JSONConverter.toJSON(error)}`)
      throw error
    }
  }

  /** A time that can't be read is over, and one to come says nothing: the phone's clock was set back. */
  private isValid({ issueDate, expiresIn }: AccessTokenInformationData): boolean {
    const [issue, now] = [Number(issueDate), Date.now()]
    return issue <= now && issue + Number(expiresIn) * 1000 >= now + this.margin * 1000
  }

  private async callGetAuthTokenWithRefreshToken(
    { refreshToken }: AccessTokenInformationData,
    place: 'memory' | 'db',
  ): Promise<AccessTokenInformationData> {
    const web = this.webComponentService
    const component = WebComponentName.POST_AUTH_TOKEN_REFRESH
    const step = `${place} callGetAuthTokenWithRefreshToken`
    try {
      const renewed = await request(component, web.getAuthTokenWithRefreshToken, refreshToken!)
      trace(`${step}, accessTokenInfo`)
      return renewed
    } catch (error) {
      const answer = error instanceof WebManagerError && error.webComponentServiceError
      trace(`${step}, error = ${JSONConverter.toJSON(answer)}`)
      throw error
    }
  }

  /** What every question for a user begins with. */
  async authorize(userId: string): Promise<User> {
    const { accessToken } = await this.getAccessTokenInfo(userId)
    return [accessToken!, userId]
  }

  async askForUser<Given extends unknown[], Result>(
    component: WebComponentName | null,
    question: WebOperation<Given, Result>,
    userId: string,
    ...given: Given
  ): Promise<Result> {
    return request(component, question, ...(await this.authorize(userId)), ...given)
  }

  /** An operation that only asks the web, with what it is given. */
  plain<Given extends unknown[], Result>(
    component: WebComponentName,
    question: WebOperation<Given, Result>,
  ): Operation<[userId: string, ...given: Given], Result> {
    return operation((userId: string, ...given: Given) => this.askForUser(component, question, userId, ...given))
  }
}
