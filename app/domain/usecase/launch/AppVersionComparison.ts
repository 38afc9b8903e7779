import { AppVersion, versionParts } from './AppVersion'

const code = {
  /** Until the phone has told which version is installed. */
  v1_0_0: '1.0.0',
  /** Where the user has seen none before. */
  v0_0_1: '0.0.1',
  v0_0_0: '0.0.0',
  v2_4_0: '2.4.0',
  v3_1_0: '3.1.0',
  v3_2_0: '3.2.0',
} as const

export const versionConst = {
  code,
  /** Versions whose number promises more than they bring. */
  update: [code.v0_0_0, code.v2_4_0, code.v3_1_0, code.v3_2_0].map((one) => ({ code: one, newFeatureUpdate: false })),
}

/** What kind of update lies between two versions. The first part that has grown decides, whatever stands before it. */
export class AppVersionComparison {
  readonly current: AppVersion
  readonly previous: AppVersion
  readonly isMajorUpdate: boolean
  readonly isMinorUpdate: boolean
  readonly isRevisionUpdate: boolean
  /** There is something new to show to the user. */
  readonly isNewFeatureUpdate: boolean

  constructor(currentVersionCode: string, previousVersionCode: string) {
    this.current = new AppVersion(currentVersionCode)
    this.previous = new AppVersion(previousVersionCode)
    const grown = versionParts.find((part) => this.previous[part] < this.current[part])
    const exception = versionConst.update.find(({ code }) => code === this.current.code)
    this.isMajorUpdate = grown === 'major'
    this.isMinorUpdate = this.isMajorUpdate || grown === 'minor'
    this.isRevisionUpdate = grown !== undefined
    this.isNewFeatureUpdate = this.isRevisionUpdate && (exception?.newFeatureUpdate ?? this.isMinorUpdate)
  }
}
