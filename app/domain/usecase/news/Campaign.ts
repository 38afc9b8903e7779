/** A page that the user should see after the start of the app. */
export class Campaign {
  constructor(
    readonly id: string,
    readonly url: string,
    /** The user doesn't want to see it again. */
    readonly isVisit: boolean,
    /** The app must be updated, and nothing else can be done before. */
    readonly forceFlag: boolean,
  ) {}
}

/** In the order in which they are shown. */
export class SeriesCampaign {
  constructor(readonly campaigns: readonly Campaign[] = []) {}

  isShowCampaignRequired(): boolean {
    return this.campaigns.some(({ isVisit }) => !isVisit)
  }
}
