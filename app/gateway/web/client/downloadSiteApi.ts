import type { HttpAnswer, HttpRequest } from '@/base/http'
import { RestClient, type ExtraSettings } from './RestClient'

/** Keeps what came as it is, also a text that looks like JSON. */
const wrap = (data: unknown) => ({ data })

/** The site with firmware for watches. Its resources are asked for by their whole addresses. */
export class FirmwareApi extends RestClient {
  override readonly defaultHeaders = { Pragma: 'no-cache', 'Cache-Control': 'no-cache' }

  getFirmwareDownloadInfo(location: string, extraHttpRequestParams?: ExtraSettings): Promise<HttpAnswer> {
    console.log('[WebComponent] getFirmwareDownloadInfo')
    return this.get({ url: location }, extraHttpRequestParams)
  }

  downloadFirmware(location: string, extraHttpRequestParams?: ExtraSettings): Promise<HttpAnswer> {
    console.log('[WebComponent] downloadFirmware')
    return this.get({ url: location, responseType: 'arraybuffer' }, extraHttpRequestParams)
  }

  private get(asked: HttpRequest, extra?: ExtraSettings): Promise<HttpAnswer> {
    return this.send({ method: 'GET', ...asked, transformResponse: [wrap] }, extra)
  }
}
