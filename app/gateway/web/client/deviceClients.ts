import { client, operation } from './RestClient'

/** What a watch recorded. These two take the user before the authorization. */
export class DevicedataworkoutsApi extends client({
  usersUserIdDevicedataWorkoutsPost: operation(
    'POST /users/{user_id}/devicedata/workouts/',
    'user_id',
    'Authorization',
    'body',
  ),
}) {}

export class DevicedatasimplifiedactivitiesApi extends client({
  postDevicedataActivities: operation(
    'POST /users/{user_id}/devicedata/simplified_activities/',
    'user_id',
    'Authorization',
    'body',
  ),
}) {}

/** Where the satellites will be, for a watch. */
export class AgpsOriginalApi extends client({
  getAGPS: { ...operation('GET /agps/', 'Authorization'), responseType: 'arraybuffer' },
}) {}
