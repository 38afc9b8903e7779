import { defineModule } from '@/base/registry'

export default defineModule('app.domain.usecase.dashboard.dao', { services: {} })
