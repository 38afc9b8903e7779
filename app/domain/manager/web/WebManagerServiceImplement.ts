import { ServerSettings } from '@/base/ServerSettings'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { WebComponentName as Name } from '@/domain/entity/error/WebComponentName'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { ask } from '@/gateway/ask'
import type { Upload as WebUpload } from '@/gateway/web/operations/deviceDataOperations'
import type { Progress } from '@/gateway/web/WebComponentFrame'
import { parseAndGetFirmwareDownloadInfo, type FirmwareCarrier } from './firmwareDownload'
import { finish, operation, request, required, type Failure, type Success } from './operation'
import { WebManagerWorkouts } from './WebManagerWorkouts'

declare module '@/base/registry' {
  interface Services {
    webManagerService: WebManagerServiceImplement
  }
}

/** Takes what a watch recorded, and which watch it was. */
type Upload<Result> = (
  userId: string,
  deviceInfo: DeviceInformationData,
  binary: ArrayBuffer,
  successCallback: Success<Result>,
  progressCallback: Progress,
  errorCallback: Failure,
) => void

/** The only way to the web. Watches are served here, users and their data by the classes below. */
export class WebManagerServiceImplement extends WebManagerWorkouts {
  static readonly inject = ['webComponentService', 'datastoreComponentService'] as const

  readonly uploadWorkout = this.upload(Name.POST_DEVICEDATA_WORKOUTS, this.webComponentService.uploadWorkout)
  readonly uploadActivity = this.upload(
    Name.POST_DEVICEDATA_SIMPLIFIED_ACTIVITIES,
    this.webComponentService.uploadActivity,
  )
  readonly uploadPulse = this.upload(Name.POST_PULSES, this.webComponentService.uploadPulse)

  private upload<Result>(component: Name, send: WebUpload<Result>): Upload<Result> {
    return (userId, deviceInfo, binary, successCallback, progressCallback, errorCallback) => {
      const steps = async () => {
        const user = await this.authorize(userId)
        const uploader = required(await ask(this.datastoreComponent.getUploaderInfo))
        return request<[], Result>(component, (succeed, fail) =>
          send(...user, deviceInfo, uploader, binary, succeed, fail, progressCallback),
        )
      }
      finish(steps(), successCallback, errorCallback)
    }
  }

  /** The same for every user. */
  readonly getAGPSData = operation(async (userId: string) => {
    const web = this.webComponentService
    const [accessToken] = await this.authorize(userId)
    return request(Name.GET_AGPS, web.getAGPSData.bind(web), accessToken)
  })

  /** The newest firmware for a watch. Some watches take it only from a program on a computer. */
  readonly getFirmwareDownloadInfo = operation(
    async (deviceInfo: DeviceInformationData, isAvailableUpdateFirmwareWithApp: boolean) => {
      const web = this.webComponentService
      const component = Name.GET_FIRMWARE_DOWNLOAD_INFO
      const list = await request(component, web.getFirmwareDownloadInfo.bind(web), ServerSettings.Download.SERVER_PATH)
      const carrier = isAvailableUpdateFirmwareWithApp ? await this.findPlatform() : 'Uploader'
      return (
        parseAndGetFirmwareDownloadInfo(list, deviceInfo, carrier) ??
        notFound(component, WebErrorCode.GET_FIRMWARE_DOWNLOAD_INFO_ACQUISITION_ERROR)
      )
    },
  )

  readonly downloadFirmware = operation(async (location: string) => {
    const web = this.webComponentService
    const component = Name.GET_DOWNLOAD_FIRMWARE
    const firmware = await request(component, web.downloadFirmware.bind(web), location)
    return firmware ?? notFound(component, WebErrorCode.GET_DOWNLOAD_FIRMWARE_ACQUISITION_ERROR)
  })

  private async findPlatform(): Promise<FirmwareCarrier> {
    const { osVersionName } = required(await ask(this.datastoreComponent.getUploaderInfo))
    return osVersionName?.includes('iOS') ? 'iOS' : 'Android'
  }
}

/** The site has answered, but not with what was asked for. */
function notFound(component: Name, errorCode: WebErrorCode): never {
  throw Object.assign(new WebManagerError(component), { errorCode })
}
