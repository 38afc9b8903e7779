import { defineModule } from '@/base/registry'
import { domain } from './domain/module'
import { filters } from './filter/module'
import { gateway } from './gateway/module'

/** Everything the main page runs on. */
export const app = defineModule('app', { needs: [gateway, domain, filters] })
