import { DeviceDestinationCode, type Grade } from './DeviceDataDefine'

/** A field whose `is…` flag is false means nothing: the model doesn't have it. The same holds for all watch records. */
export class DeviceProductInformationData {
  static readonly DESTINATION_VALUE_US = '1840'
  static readonly DESTINATION_VALUE_JP = '2392'
  static readonly DESTINATION_VALUE_CN = '6156'
  static readonly DESTINATION_VALUE_TW = '3158'

  productName?: string | null
  isProductName?: boolean
  modelType?: string | null
  isModelType?: boolean
  /** One of the values above. */
  destination?: string | null
  isDestination?: boolean
  language?: string | null
  isLanguage?: boolean
  dataPackage?: unknown
  isDataPackage?: boolean
  grade?: Grade | null
  isGrade?: boolean

  /** The country or region for which the watch was made. */
  getDestinationCode(): DeviceDestinationCode {
    switch (this.destination) {
      case DeviceProductInformationData.DESTINATION_VALUE_US:
        return DeviceDestinationCode.US
      case DeviceProductInformationData.DESTINATION_VALUE_JP:
        return DeviceDestinationCode.JP
      case DeviceProductInformationData.DESTINATION_VALUE_CN:
        return DeviceDestinationCode.CN
      case DeviceProductInformationData.DESTINATION_VALUE_TW:
        return DeviceDestinationCode.TW
      default:
        return DeviceDestinationCode.UNKNOWN
    }
  }
}
