/** A campaign's banner. */
export class AdvertisementInformationData {
  id?: number | string | null
  content?: string | null
  webURL?: string | null
  /** For phones. */
  spURL?: string | null
  importance?: number | null
  /** The watch that it is for. */
  productName?: string | null
  forceFlag?: boolean | null
}
