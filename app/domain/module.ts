import { defineModule } from '@/base/registry'
import { usecase } from './usecase/module'

export const domain = defineModule('app.domain', { needs: [usecase] })
