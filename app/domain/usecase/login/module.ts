/*
 * Binds `loginSharedService` to the class that signs users in and out.
 */
import { defineModule } from '@/base/registry'
import { LoginSharedService } from './LoginSharedService'

export default defineModule('app.domain.usecase.login', { services: { loginSharedService: LoginSharedService } })
