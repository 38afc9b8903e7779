/*
 * Asks the token address for access tokens in three ways: with a code, a password or a refresh
 * token. Each method builds its own form, and post adds the client's credentials and sends it.
 * Values must be made fit for a form before they reach post, which joins them unchanged.
 */
import { Base64 } from '@/base/Base64'
import type { HttpAnswer, HttpRequest } from '@/base/http'
import { takeVerifier } from '@/gateway/web/proofKey'
import { RestClient, type ExtraSettings } from './RestClient'

/** Access tokens, which the app gets with credentials of its own. */
export class AuthTokenApi extends RestClient {
  getAuthTokenWithCode(
    commonClientID: string,
    commonClientSecret: string,
    code: string,
    redirectUri: string,
    extraHttpRequestParams?: ExtraSettings,
  ): Promise<HttpAnswer> {
    console.log('[WebComponent] getAuthTokenWithCode')
    // Codes and the address go as they are. A code comes from outside, though, and must not bring fields of its own.
    const fields = { grant_type: 'authorization_code', code: code.replaceAll('&', '%26'), redirect_uri: redirectUri }
    // What takeVerifier gives comes last, so it would win over a field of the same name.
    const form = { ...fields, ...takeVerifier() }
    return this.post(commonClientID, commonClientSecret, form, extraHttpRequestParams)
  }

  getAuthTokenWithPassword(
    commonClientID: string,
    commonClientSecret: string,
    loginID: string,
    password: string,
    extraHttpRequestParams?: ExtraSettings,
  ): Promise<HttpAnswer> {
    console.log('[WebComponent] getAuthTokenWithPassword')
    // Encoding keeps a password in one field: "a&b" goes out as "a%26b".
    const form = {
      grant_type: 'password',
      username: encodeURIComponent(loginID),
      password: encodeURIComponent(password),
    }
    return this.post(commonClientID, commonClientSecret, form, extraHttpRequestParams, { subject: 'user' })
  }

  getAuthTokenWithRefreshToken(
    commonClientID: string,
    commonClientSecret: string,
    refreshToken: string,
    extraHttpRequestParams?: ExtraSettings,
  ): Promise<HttpAnswer> {
    console.log('[WebComponent] getAuthTokenWithRefreshToken')
    const form = { grant_type: 'refresh_token', refresh_token: encodeURIComponent(refreshToken) }
    return this.post(commonClientID, commonClientSecret, form, extraHttpRequestParams)
  }

  private post(
    clientId: string,
    clientSecret: string,
    form: Readonly<Record<string, string>>,
    extra?: ExtraSettings,
    params?: HttpRequest['params'],
  ): Promise<HttpAnswer> {
    // Basic authorization splits at the first colon, so the id must not contain one.
    const credentials = new TextEncoder().encode(`${clientId}:${clientSecret}`)
    const headers = {
      Authorization: `Basic ${Base64.uint8ToBase64(credentials)}`,
      'Content-Type': 'application/x-www-form-urlencoded',
    }
    // For a refresh token "a%2Bb" this gives "grant_type=refresh_token&refresh_token=a%2Bb".
    const data = Object.entries(form)
      .map((field) => field.join('='))
      .join('&')
    // Members of extra replace whole members of the request: headers given there would drop the
    // authorization and the content type.
    return this.send({ method: 'POST', url: '/oauth2/auth/token/', params, headers, data }, extra)
  }
}
