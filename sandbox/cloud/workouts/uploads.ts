import type { Recording } from '@sandbox/watch/codec/records'
import { readWorkout } from '@sandbox/watch/codec/workout'
import { readRecord, serverTime } from '../asked'
import { Refusal } from '../Refusal'
import type { CloudRequest, Slice } from '../resource'
import { readUpload } from '../entries/readUpload'
import { isBetween } from '../entries/rules'
import { addRecording, checkRoom } from './store'

interface Upload {
  readonly model_type: string
  readonly item_name: string
  readonly fw_version: string
  /** Base64. */
  readonly data: string
}

/** The way of a watch's workouts to the web. */
export const uploads: Slice = {
  schema: '',
  resources: { 'POST /1/halcyx/users/{user}/devicedata/workouts/': takeWorkout },
}

function takeWorkout(request: CloudRequest) {
  const {
    database,
    path: { user },
    now,
  } = request
  const { model_type = null, item_name = null, fw_version = null, data } = readRecord<Upload>(request)
  if (!/^[\w+/]+={0,2}$/.test(String(data))) throw new Refusal(400, 'base64_decode_error')
  const recording = readUpload(() => readWorkout(Buffer.from(data!, 'base64')), 'devicedata_workouts_parse_error')
  checkMeasures(recording)
  checkRoom(database, user)
  const recorder = { model_type: item_name, product_code: model_type, fw_version }
  const { id, event, etag } = addRecording(database, { user, changed: serverTime(now), recorder }, recording)
  return { id, event, etag }
}

function checkMeasures({ information: { measurementTime, distance } }: Recording): void {
  if (measurementTime === 0) throw new Refusal(400, 'workout_is_not_measured')
  const isPlausible = isBetween(0, 3_599_999)(measurementTime) && isBetween(0, 999_999.9999)(distance)
  if (!isPlausible) throw new Refusal(400, 'smoothing_module_output_error')
}
