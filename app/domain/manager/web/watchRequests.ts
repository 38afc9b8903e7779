/*
 * Offers the requests around a watch: sending up its recordings, and fetching AGPS data and
 * firmware. Uploads authorize the user, read the uploader's details from the phone's datastore and
 * then send, reporting progress on the way. Firmware takes two calls: one picks the download
 * information that suits the watch and the carrier, the other fetches from a location. Neither of
 * these asks for a user, while AGPS data needs one for the access token.
 */
import { ServerSettings } from '@/base/ServerSettings'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import { WebComponentName as Name } from '@/domain/entity/error/WebComponentName'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { ask, request } from '@/gateway/ask'
import type { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import type { Upload as WebUpload } from '@/gateway/web/operations/deviceDataOperations'
import type { Progress } from '@/gateway/web/WebComponentFrame'
import type { WebComponentServiceImplement } from '@/gateway/web/WebComponentServiceImplement'
import { parseAndGetFirmwareDownloadInfo, type FirmwareCarrier } from './firmwareDownload'
import { finish, operation, required, type Failure, type Success } from './operation'
import type { WebManagerAccess } from './WebManagerAccess'

/** Takes what a watch recorded, and which watch it was. */
type Upload<Result> = (
  userId: string,
  deviceInfo: DeviceInformationData,
  binary: ArrayBuffer,
  successCallback: Success<Result>,
  progressCallback: Progress,
  errorCallback: Failure,
) => void

/**
 * Builds the callback-style function for one kind of recording. The kinds differ only in the
 * component named in requests and in the web call that sends them.
 */
function upload<Result>(manager: WebManagerAccess, component: Name, send: WebUpload<Result>): Upload<Result> {
  return (userId, deviceInfo, binary, successCallback, progressCallback, errorCallback) => {
    const steps = async () => {
      // Comes first, so when authorizing fails the datastore isn't read and nothing is sent.
      const user = await manager.authorize(userId)
      const uploader = required(await ask(manager.datastoreComponent.getUploaderInfo))
      // The web call takes its progress callback after the two outcome callbacks. The closure
      // fills in all the other arguments, which is why `request` gets an empty argument list.
      return request<[], Result>(component, (succeed, fail) =>
        send(...user, deviceInfo, uploader, binary, succeed, fail, progressCallback),
      )
    }
    finish(steps(), successCallback, errorCallback)
  }
}

/**
 * Tells which carrier the phone is, judged by the uploader details that uploads send along too.
 */
async function findPlatform(datastore: DatastoreComponentServiceImplement): Promise<FirmwareCarrier> {
  const { osVersionName } = required(await ask(datastore.getUploaderInfo))
  // The match is case-sensitive, and whatever doesn't contain "iOS" counts as Android, a missing
  // name included: "iOS 17" gives 'iOS', null gives 'Android'.
  return osVersionName?.includes('iOS') ? 'iOS' : 'Android'
}

/** What watches recorded, on its way to the web, and what they need from there. */
export const watchRequests = (manager: WebManagerAccess, web: WebComponentServiceImplement) => ({
  uploadWorkout: upload(manager, Name.POST_DEVICEDATA_WORKOUTS, web.uploadWorkout),
  uploadActivity: upload(manager, Name.POST_DEVICEDATA_SIMPLIFIED_ACTIVITIES, web.uploadActivity),
  uploadPulse: upload(manager, Name.POST_PULSES, web.uploadPulse),

  /** The same for every user. */
  getAGPSData: operation(async (userId: string) => {
    // The user serves only to get a token; the rest of what `authorize` returns is left out of the
    // request.
    const [accessToken] = await manager.authorize(userId)
    return request(Name.GET_AGPS, web.getAGPSData, accessToken)
  }),

  /** The newest firmware for a watch. Some watches take it only from a program on a computer. */
  getFirmwareDownloadInfo: operation(
    async (deviceInfo: DeviceInformationData, isAvailableUpdateFirmwareWithApp: boolean) => {
      const component = Name.GET_FIRMWARE_DOWNLOAD_INFO
      const list = await request(component, web.getFirmwareDownloadInfo, ServerSettings.Download.SERVER_PATH)
      // The datastore is read only when the app itself can update the watch. Otherwise the carrier
      // is 'Uploader' on either platform.
      const carrier = isAvailableUpdateFirmwareWithApp ? await findPlatform(manager.datastoreComponent) : 'Uploader'
      return (
        parseAndGetFirmwareDownloadInfo(list, deviceInfo, carrier) ??
        notFound(component, WebErrorCode.GET_FIRMWARE_DOWNLOAD_INFO_ACQUISITION_ERROR)
      )
    },
  ),

  downloadFirmware: operation(async (location: string) => {
    const component = Name.GET_DOWNLOAD_FIRMWARE
    const firmware = await request(component, web.downloadFirmware, location)
    // Only null or undefined counts as not found; an empty but present answer is passed on.
    return firmware ?? notFound(component, WebErrorCode.GET_DOWNLOAD_FIRMWARE_ACQUISITION_ERROR)
  }),
})

/** The site has answered, but not with what was asked for. */
function notFound(component: Name, errorCode: WebErrorCode): never {
  // Its return type `never` lets it stand to the right of `??` without widening the result. Thrown
  // inside an async operation, the error becomes a rejection like that of a failed request.
  throw Object.assign(new WebManagerError(component), { errorCode })
}
