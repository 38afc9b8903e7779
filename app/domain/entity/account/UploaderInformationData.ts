/** The versions that go along with what is uploaded. */
export class UploaderInformationData {
  applicationVersionName?: string | null
  /** Contains "iOS" on iOS. */
  osVersionName?: string | null
}
