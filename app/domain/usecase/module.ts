import { defineModule } from '@/base/registry'
import analytics from './analytics/module'
import launch from './launch/module'
import login from './login/module'
import news from './news/module'
import settings from './settings/module'
import shared from './shared/module'
import sync from './sync/module'

/** What the main page starts with. Every other feature comes with its screens: their controllers name it. */
export const usecase = defineModule('app.domain.usecase', {
  needs: [analytics, launch, login, news, settings, shared, sync],
})
