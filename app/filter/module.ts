/*
 * Registers `Filters` as the service `filters` of the module `app.filter`.
 */
import { defineModule } from '@/base/registry'
import { Filters } from './Filters'

export const filters = defineModule('app.filter', { services: { filters: Filters } })
