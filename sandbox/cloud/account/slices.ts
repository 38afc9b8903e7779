import type { Slice } from '@sandbox/cloud/resource'
import { dashboard } from './dashboard'
import { login } from './login'
import { personSchema } from './people'
import { resetPassword } from './resetPassword'
import { secretSchema } from './secrets'
import { tokens } from './tokens'
import { users } from './users'

/** The account platform: who somebody is, and what proves it. */
export const account: readonly Slice[] = [
  { schema: personSchema + secretSchema, resources: {} },
  login,
  resetPassword,
  dashboard,
  tokens,
  users,
]
