/*
 * Carries what a watch recorded to the web and fetches satellite data and firmware for it. The
 * three uploads are web operations inside withProgressLast, which moves the progress callback from
 * before the other two to the end. Workouts and activities travel as Base64 text in one body with
 * their origin, while pulses are handed over as bytes with the origin beside them. The downloads
 * use web.call directly and wrap the error callback themselves; satellites and firmware pass
 * through readBytes before the success callback gets them.
 */
import { Base64 } from '@/base/Base64'
import { ServerSettings } from '@/base/ServerSettings'
import { nextTick } from '@/base/timers'
import type { UploaderInformationData } from '@/domain/entity/account/UploaderInformationData'
import type { DeviceInformationData } from '@/domain/entity/device/DeviceInformationData'
import type { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import { FirmwareApi } from '@/gateway/web/client/downloadSiteApi'
import {
  AgpsOriginalApi,
  DevicedatasimplifiedactivitiesApi,
  DevicedataworkoutsApi,
  PulsesOriginalApi,
} from '@/gateway/web/client/orvantaApi'
import {
  bearer,
  nothing,
  type Failure,
  type Operation,
  type Progress,
  type Success,
  type User,
  type WebComponentFrame,
} from '@/gateway/web/WebComponentFrame'

/**
 * The arguments that the uploads have in common. They are passed on by position, so their order
 * here has to match withProgressLast and each request function.
 */
type Recording = [device: DeviceInformationData, uploader: UploaderInformationData, data: ArrayBuffer]
/**
 * What callers see: success, error, then progress. An Operation counts the progress among its
 * arguments and so has it before the other two.
 */
export type Upload<Result> = (
  accessToken: string,
  userId: string,
  ...rest: [...Recording, successCallback: Success<Result>, errorCallback: Failure, progressCallback: Progress]
) => void

/** Callers name last who hears of the progress. */
const withProgressLast =
  <Result>(upload: Operation<[...Recording, Progress], Result>): Upload<Result> =>
  (accessToken, userId, device, uploader, data, successCallback, errorCallback, progressCallback) =>
    upload(accessToken, userId, device, uploader, data, progressCallback, successCallback, errorCallback)

/** Which watch it was, and which app read it. */
const describeOrigin = (
  { productInfo, hardwareInfo, firmwareInfo }: DeviceInformationData,
  { applicationVersionName, osVersionName }: UploaderInformationData,
) => ({
  model_type: productInfo?.modelType,
  destination: productInfo?.destination,
  serial_no: hardwareInfo?.serialNumber,
  item_name: productInfo?.productName,
  fw_version: firmwareInfo?.version,
  orvapp_version: applicationVersionName,
  os_version: osVersionName,
})

/** The same in the words of the wellness server. */
const describePulseOrigin = (
  { productInfo, hardwareInfo, firmwareInfo }: DeviceInformationData,
  { applicationVersionName, osVersionName }: UploaderInformationData,
) => ({
  product: {
    name: productInfo?.productName,
    model: productInfo?.modelType,
    destination: productInfo?.destination,
    base_language: productInfo?.language,
    // For consumers; watches don't tell.
    service_type: '1',
    serial: hardwareInfo?.serialNumber,
    fw_version: firmwareInfo?.version,
  },
  uploader: { version: applicationVersionName, os: osVersionName },
})

/** Where the list of firmware comes over a safe line, the firmware has to as well. */
const isSafe = (location: string): boolean =>
  /^https:/i.test(location) || !ServerSettings.Download.SERVER_PATH.startsWith('https:')

/** A network that wants a log-in of its own answers with a page, which a watch would take for data. */
function readBytes(bytes: ArrayBuffer): ArrayBuffer {
  // The beginning is enough to know a page by. TextDecoder doesn't throw on bytes that are no
  // UTF-8 but puts replacement characters in their place, so binary data gets past this line.
  const start = new TextDecoder().decode(bytes.slice(0, 100))
  // Only a tag at the very start counts, apart from white space: a line break followed by
  // <!DOCTYPE html> is refused, while data with a tag further on passes. The throw makes the call
  // end in the error callback instead of the success callback.
  if (!start || /^\s*<(!|\?|html|head|meta|script)/i.test(start)) throw new TypeError('The answer is no data')
  return bytes
}

/** What watches recorded, on its way to the web, and what they need from there. */
export const deviceDataOperations = (web: WebComponentFrame) => ({
  uploadWorkout: withProgressLast(
    web.operation(
      ([authorization, userId]: User, ...[device, uploader, data, onUploadProgress]: [...Recording, Progress]) =>
        web.orvanta(DevicedataworkoutsApi).usersUserIdDevicedataWorkoutsPost(
          userId,
          authorization,
          {
            ...describeOrigin(device, uploader),
            data_filename: 'workoutData.bin',
            data: Base64.fromArrayBuffer(data),
          },
          { onUploadProgress },
        ),
      ({ id, event, etag }: { id: string; event: WorkoutEvent; etag: string }) => ({ id, event, etag }),
    ),
  ),

  uploadActivity: withProgressLast(
    web.operation(
      ([authorization, userId]: User, ...[device, uploader, data, onUploadProgress]: [...Recording, Progress]) =>
        web.orvanta(DevicedatasimplifiedactivitiesApi).postDevicedataActivities(
          userId,
          authorization,
          {
            ...describeOrigin(device, uploader),
            activity_data_filename: 'activitydata.bin',
            activity_data: Base64.fromArrayBuffer(data),
          },
          { onUploadProgress },
        ),
      nothing,
    ),
  ),

  uploadPulse: withProgressLast(
    web.operation(
      (user: User, ...[device, uploader, data, onUploadProgress]: [...Recording, Progress]) =>
        web.wellness(PulsesOriginalApi).postPulses(...user, describePulseOrigin(device, uploader), data, {
          onUploadProgress,
        }),
      nothing,
    ),
  ),

  /** Where the satellites will be, in the form in which a watch takes it. */
  getAGPSData: (accessToken: string, successCallback: Success<ArrayBuffer>, errorCallback: Failure): void => {
    // This needs an access token but no user id, so it builds the header with bearer instead of
    // getting a User as the uploads do.
    web.call(
      () => web.orvanta(AgpsOriginalApi).getAGPS(bearer(accessToken)),
      readBytes,
      successCallback,
      web.createErrorCallback(errorCallback),
    )
  },

  getFirmwareDownloadInfo: (location: string, successCallback: Success<string>, errorCallback: Failure): void => {
    // The caller gives the whole address, and neither a user nor a token goes into the request.
    web.call(
      () => new FirmwareApi(web.http).getFirmwareDownloadInfo(location),
      ({ data }: { data: string }) => data,
      successCallback,
      web.createErrorCallback(errorCallback),
    )
  },

  /** Null when there is none to be had. */
  downloadFirmware: (location: string, successCallback: Success<ArrayBuffer | null>, errorCallback: Failure): void => {
    // With SERVER_PATH on https, a location on http gives null and no request is made; with
    // SERVER_PATH on http, the same location is fetched. nextTick holds the callback back until
    // this method has returned, so callers meet the same order as with a real download.
    if (!isSafe(location)) return void nextTick(() => successCallback(null))
    // The bytes lie in the data of the response here, while getAGPS gives them directly. Both end
    // in readBytes.
    web.call(
      () => new FirmwareApi(web.http).downloadFirmware(location),
      ({ data }: { data: ArrayBuffer }) => readBytes(data),
      successCallback,
      web.createErrorCallback(errorCallback),
    )
  },
})
