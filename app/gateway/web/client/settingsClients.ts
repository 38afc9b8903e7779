import { client, ofUser, operation } from './RestClient'

export class AccountApi extends client({
  usersUserIdAccountGet: ofUser('GET /account/'),
  usersUserIdAccountPut: ofUser('PUT /account/', 'If-Match', 'body'),
}) {}

export class ApplicationconfigApi extends client({
  usersUserIdApplicationConfigGet: ofUser('GET /application_config/'),
  usersUserIdApplicationConfigPut: ofUser('PUT /application_config/', 'If-Match', 'body'),
}) {}

/** Leaves the service. */
export class WithdrawApi extends client({ postWithdraw: ofUser('POST /withdraw/') }) {}

/** Texts that the app keeps for a user under keys of its own choice. */
export class CustomsettingsApi extends client({
  getCustomSettings: ofUser('GET /custom_settings/', 'key1', 'key2', 'key3', 'client'),
  putCustomSettings: ofUser('PUT /custom_settings/', 'key1', 'body', 'key2', 'key3', 'client'),
  deleteCustomSettings: ofUser('DELETE /custom_settings/', 'key1', 'If-Match', 'key2', 'key3', 'client'),
}) {}

export class NotificationsApi extends client({
  getNotifications: ofUser('GET /notifications/', 'language', 'target_only'),
}) {}

export class AdvertisementsApi extends client({
  getAdvertisements: ofUser(
    'GET /advertisements/',
    'language',
    'country',
    'product_name',
    'fw_version',
    'os',
    'os_version',
    'orvapp_name',
    'orvapp_version',
    'target_only',
  ),
}) {}

/** The same for everybody, so nobody has to sign in for it. */
export class NewsApi extends client({
  getNews: operation('GET /news/', 'language_id', 'country_code', 'now', 'importance', 'type', 'limit', 'offset'),
}) {}

/** Links to fitness services of other houses. */
export class ExternalcooperationsApi extends client({
  usersUserIdExternalCooperationsGet: ofUser('GET /external_cooperations/'),
  usersUserIdExternalCooperationsServiceIdPut: ofUser(
    'PUT /external_cooperations/{service_id}/',
    'service_id',
    'body',
    'If-Match',
  ),
  usersUserIdExternalCooperationsServiceIdDelete: ofUser(
    'DELETE /external_cooperations/{service_id}/',
    'service_id',
    'If-Match',
  ),
}) {}

/** Copies of many workouts for a linked service. */
export class WorkoutcooperationApi extends client({
  getWorkoutCooperation: ofUser('GET /workout_cooperation/', 'limit', 'offset', 'status'),
  postWorkoutCooperation: ofUser('POST /workout_cooperation/', 'body'),
  putWorkoutCooperation: ofUser('PUT /workout_cooperation/'),
}) {}
