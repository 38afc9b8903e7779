/*
 * Takes a workout as a watch sends it, decodes it, checks it and hands it to the store. The
 * request handler deals with the text and the names around it, while keepWorkout starts from bytes
 * and can be called without a request. Each stage refuses with a code of its own, and nothing is
 * stored until all checks have passed.
 */
import type { Database } from 'better-sqlite3'
import { readRecord, serverTime } from '@sandbox/cloud/asked'
import { readUpload } from '@sandbox/cloud/entries/readUpload'
import { isBetween } from '@sandbox/cloud/entries/rules'
import { Refusal } from '@sandbox/cloud/Refusal'
import type { CloudRequest, Slice } from '@sandbox/cloud/resource'
import { readWorkout } from '@sandbox/watch/codec/workout'
import { addRecording, checkRoom, type Origin, type StoredWorkout } from './store'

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
  const { model_type = null, item_name = null, fw_version = null, data } = readRecord<Upload>(request)
  // Buffer.from skips characters that aren't Base64 without an error, so the text has to be
  // checked beforehand.
  if (typeof data !== 'string' || !/^[A-Za-z0-9+/]*={0,2}$/.test(data)) throw new Refusal(400, 'base64_decode_error')
  // The names shift here: the upload's item_name is kept as model_type, and its model_type as
  // product_code.
  const { id, event, etag } = keepWorkout(request.database, Buffer.from(data, 'base64'), {
    user: request.path.user,
    changed: serverTime(request.now),
    recorder: { model_type: item_name, product_code: model_type, fw_version },
  })
  return { id, event, etag }
}

export function keepWorkout(database: Database, bytes: Uint8Array, origin: Origin): StoredWorkout {
  const recording = readUpload(() => readWorkout(bytes), 'devicedata_workouts_parse_error')
  const { measurementTime, distance } = recording.information
  // Zero is singled out ahead of the range check to get its own code.
  if (measurementTime === 0) throw new Refusal(400, 'workout_is_not_measured')
  const isPlausible = isBetween(0, 3_599_999)(measurementTime) && isBetween(0, 999_999.9999)(distance)
  if (!isPlausible) throw new Refusal(400, 'smoothing_module_output_error')
  checkRoom(database, origin.user)
  return addRecording(database, origin, recording)
}
