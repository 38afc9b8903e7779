/*
 * Offers the steps that bring body conditions from the web to the phone's database, the same set
 * for weight, fat and VO2max. The steps are made by helpers inherited from RefreshingDataService:
 * fetching wraps a call of webManager, the others an operation of the datastore. The one method
 * that goes the other way starts from the health store of the phone and leaves the work to
 * healthPlatformUseCase.
 */
import type { Services } from '@/base/registry'
import type { HealthPlatformUseCaseImplement } from '@/domain/data/health/HealthPlatformUseCaseImplement'
import { reasonsOf } from '@/domain/data/reasonsOf'
import { RefreshingDataService } from '@/domain/data/RefreshingDataService'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import type { WebManagerServiceImplement } from '@/domain/manager/web/WebManagerServiceImplement'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'

/**
 * This extends the types alone, so that asking the registry for this name is typed; it registers
 * nothing at run time.
 */
declare module '@/base/registry' {
  interface Services {
    bodyConditionDataService: BodyConditionDataServiceImplement
  }
}

/** The weights, body fats and VO2max values of the web on the phone. */
export class BodyConditionDataServiceImplement extends RefreshingDataService {
  /**
   * The names stand in the order of the constructor's parameters; as const keeps them as literal
   * types instead of plain strings.
   */
  static readonly inject = [
    'ApplicationSettingCallService',
    'webManagerService',
    'datastoreComponentService',
    'healthPlatformUseCase',
  ] as const
  /**
   * The place decides the reason: first the codes for refused input, then those for an unknown
   * user.
   */
  static override readonly classifyWebAPISpecificError = reasonsOf(
    [
      WebErrorCode.GET_BODY_WEIGHTS_VALIDATION_ERROR,
      WebErrorCode.GET_BODY_FATS_VALIDATION_ERROR,
      WebErrorCode.GET_VO2MAXIES_VALIDATION_ERROR,
    ],
    [
      WebErrorCode.GET_BODY_WEIGHTS_USER_NOT_FOUND,
      WebErrorCode.GET_BODY_FATS_USER_NOT_FOUND,
      WebErrorCode.GET_VO2MAXIES_SERVICE_USER_NOT_FOUND,
    ],
  )

  constructor(
    settings: Pick<Services['ApplicationSettingCallService'], 'getUserId'>,
    private readonly webManager: WebManagerServiceImplement,
    datastore: DatastoreComponentServiceImplement,
    private readonly health: HealthPlatformUseCaseImplement,
  ) {
    super(settings, datastore)
  }

  /**
   * Initialisers like this one run after super() and need webManager to be assigned already. That
   * holds as long as TypeScript sets parameter properties before fields; with native class fields
   * it would still be undefined here.
   */
  readonly fetchWeightList = this.fetching(this.webManager.getBodyWeights)
  readonly getWeightList = this.looking(this.datastore.getBodyConditionWeightList)
  /**
   * A getter looks the operation up and wraps it anew at each access, whereas the fields keep the
   * function they were given at construction.
   */
  get clearWeight() {
    return this.clearing(this.datastore.deleteBodyConditionWeightWithUserId)
  }
  get storeWeightList() {
    return this.storing(this.datastore.setBodyConditionWeight)
  }
  readonly getWeightSyncRecord = this.reading(this.datastore.getBodyWeightDifferenceAcquireInfo)
  readonly updateWeightSyncRecord = this.updating(this.datastore.setBodyWeightDifferenceAcquireInfo)

  readonly fetchFatList = this.fetching(this.webManager.getBodyFats)
  readonly getFatList = this.looking(this.datastore.getBodyConditionFatList)
  get clearFat() {
    return this.clearing(this.datastore.deleteBodyConditionFatWithUserId)
  }
  get storeFatList() {
    return this.storing(this.datastore.setBodyConditionFat)
  }
  readonly getFatSyncRecord = this.reading(this.datastore.getBodyFatDifferenceAcquireInfo)
  readonly updateFatSyncRecord = this.updating(this.datastore.setBodyFatDifferenceAcquireInfo)

  readonly fetchVO2MaxList = this.fetching(this.webManager.getVo2Maxies)
  readonly getVO2MaxList = this.looking(this.datastore.getBodyConditionVo2MaxList)
  get clearVO2Max() {
    return this.clearing(this.datastore.deleteBodyConditionVo2MaxWithUserId)
  }
  get storeVO2MaxList() {
    return this.storing(this.datastore.setBodyConditionVo2Max)
  }
  readonly getVO2MaxSyncRecord = this.reading(this.datastore.getBodyVo2MaxDifferenceAcquireInfo)
  readonly updateVO2MaxSyncRecord = this.updating(this.datastore.setBodyVo2MaxDifferenceAcquireInfo)

  /** What others have measured goes to the web, and to the phone. */
  importBodyConditionFromHealthPlatform(): Promise<void> {
    // The import has already started when linked is called, which receives the promise and not a
    // function to run. The name ends up in the trail of the error's developerInformation.
    return this.linked(
      'importBodyConditionFromHealthPlatform',
      this.health.importExternalBodyConditionsWithLastSyncDatetime(),
    )
  }
}
