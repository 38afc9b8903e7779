import type { Slice } from '@sandbox/cloud/resource'
import { downloads } from './downloads'
import { notices } from './notices'
import { website } from './website'

/** What the house has for everybody. */
export const published: readonly Slice[] = [notices, website, downloads]
