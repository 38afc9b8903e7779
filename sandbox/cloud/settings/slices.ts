import type { Slice } from '../resource'
import { userRecordSchema } from '../userRecords'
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
