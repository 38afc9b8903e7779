import { isBetween } from '@sandbox/cloud/entries/rules'
import type { Slice } from '@sandbox/cloud/resource'
import { findUserRecord, userRecord } from '@sandbox/cloud/userRecords'

const path = '/1/wellness/users/{user}/wellness_basic_info/'
const name = 'wellness_basic_info'

/** Height in centimetres. Who has said nothing yet has a record without values. */
export const basicInfo: Slice = {
  schema: '',
  resources: {
    ...userRecord(path, {
      name,
      rules: { height: isBetween(1, 300), physical_activity_level: isBetween(0, 9) },
      notFound: '',
    }),
    [`GET ${path}`]: ({ database, path: { user } }) => findUserRecord(database, user, name),
  },
}
