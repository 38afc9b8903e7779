import { CountryCode } from '@/domain/entity/constant/settings'

/** Some countries have a privacy policy of their own. */
export class PrivacyPolicyUrlService {
  /** The key of the page's path below the portal's public pages. */
  static privacyPolicyUrlPathId(this: void, countryCode: string | null | undefined): string {
    return countryCode === CountryCode.US ? 'URL_PRIVACY-001_EN' : 'URL_PRIVACY-000'
  }
}
