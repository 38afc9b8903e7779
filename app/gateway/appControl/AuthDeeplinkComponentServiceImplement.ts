import { openBrowser } from '@/base/browser'
import { isPhone } from '@/base/shell'
import { withChallenge } from '@/gateway/web/proofKey'
import { AuthDeeplinkResultsType as Result } from './AuthDeeplinkResultsType'
import { callAppControl, resultOf } from './callAppControl'

declare module '@/base/registry' {
  interface Services {
    authDeeplinkComponentService: AuthDeeplinkComponentServiceImplement
  }
}

/** What the account platform sends along with somebody who has signed in there. Empty for every other result. */
export interface AuthorizationReturn {
  code?: string
  state?: string
}
type Callback = (returned: AuthorizationReturn, result: Result) => void

/** The way to the account platform's pages and, through the app's own address, back from them. */
export class AuthDeeplinkComponentServiceImplement {
  openLoginPage(url: string): void {
    this.askForCode(url)
  }

  openSignUpPage(url: string): void {
    this.askForCode(url)
  }

  /** Only after `KICK_SUCCESS` does the shell notice a return, which may take minutes. */
  setDeeplink(callback: Callback): void {
    callAppControl('AUTH_SET_CALLBACK', [{}], (answer) => {
      const result = resultOf(answer)
      callback(result === Result.RETURN_SUCCESS ? { code: answer?.code, state: answer?.state } : {}, result)
    })
  }

  clearDeeplink(callback: Callback): void {
    callAppControl('AUTH_CLEAR_CALLBACK', [{}], (answer) => callback({}, resultOf(answer, false)))
  }

  /** In the phone's own browser, whose address bar shows who asks for the password. */
  private askForCode(url: string): void {
    if (isPhone('iOS') || isPhone('Android')) void withChallenge(url).then((page) => openBrowser(page, '_system'))
  }
}
