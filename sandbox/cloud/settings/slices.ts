import type { Slice } from '@sandbox/cloud/resource'
import { userRecordSchema } from '@sandbox/cloud/userRecords'
import { customSettings } from './customSettings'
import { outsideServices } from './outsideServices'
import { userSettings } from './userSettings'

/** What a user has chosen, the same on every phone. */
export const settings: readonly Slice[] = [
  { schema: userRecordSchema, resources: {} },
  userSettings,
  customSettings,
  outsideServices,
]
