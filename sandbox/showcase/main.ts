/*
 * Starts the showcase page without a real phone behind it. It sets up a shell that does nothing,
 * replaces the services that would need settings, storage or a network by small objects, loads the
 * language and only then draws `Showcase`. The imports without names run for their effects, in the
 * order in which they stand.
 */
import '@sandbox/phone/page/policy'
import '@/ui/shared/controls.css'
import '@/ui/shared/theme.css'
import '@sandbox/phone/page/phone.css'
import { redrawOnUserEvents, tapOnKeys } from '@/base/events'
import { LocaleUtility } from '@/base/LocaleUtility'
import { Registry } from '@/base/registry'
import { changeLanguage, currentLanguage } from '@/base/translation'
import { PFDateTimeFormat, TimeStyle, WeekdayId } from '@/domain/entity/constant/settings'
import { SilentAnalytics } from '@/domain/usecase/analytics/SilentAnalytics'
import type { NoticeUseCaseServiceImplement } from '@/domain/usecase/news/NoticeUseCaseServiceImplement'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import calendar from '@/domain/usecase/shared/calendar/module'
import type { FirmwareUpdateServiceImplement } from '@/domain/usecase/shared/firmware/FirmwareUpdateServiceImplement'
import shared from '@/domain/usecase/shared/module'
import pickers from '@/domain/usecase/shared/picker/module'
import { DatastoreComponentServiceImplement } from '@/gateway/datastore/DatastoreComponentServiceImplement'
import { drawPage } from '@/ui/drawPage'
import Showcase from './Showcase.vue'

/** Every dialog, picker and control with sample values. `?language=ja` and `?imperial` show them otherwise. */
const parameters = new URLSearchParams(location.search)
document.documentElement.classList.add('in-phone')
// `exec` drops each call, so whoever waits for an answer from the shell waits for good.
globalThis.nativeShell = { platform: 'iOS', exec: () => {} }

/**
 * The casts let these objects pass for whole services. A method that isn't listed is missing at
 * run time, so a control that begins to use one needs it added here.
 */
const registry = new Registry(shared, pickers, calendar)
  .put('ApplicationSettingCallService', {
    getDateTimeFormat: () => PFDateTimeFormat.YMD_SLASH,
    getTimeStyle: () => (parameters.has('imperial') ? TimeStyle.TWELVE_TENSE : TimeStyle.FULL_TENSE),
    getWeekdayId: () => WeekdayId.MONDAY,
    // Asked anew on each call, so it follows the language that is set further down.
    getLanguage: () => currentLanguage(),
    getUserId: () => 'runner',
  } as ApplicationSettingCallServiceImplement)
  // Maps look whether a picture was kept.
  .put('datastoreComponentService', {
    // The callback is the last argument but one. Null tells it that no picture is kept, and it is
    // called before `getCachedMap` returns.
    getCachedMap: (...all) => (all.at(-2) as (map: null) => void)(null),
    setCachedMap: () => {},
  } as Partial<DatastoreComponentServiceImplement> as DatastoreComponentServiceImplement)
  .put('googleAnalyticsUseCaseService', new SilentAnalytics(new DatastoreComponentServiceImplement()))
  .put('noticeUseCaseService', { getNoticeFlagChecked: () => false } as NoticeUseCaseServiceImplement)
  .put('firmwareUpdateService', {
    updateNoticeFlag: true,
    getFirmwareUpdateFlagChecked: () => {},
  } as Partial<FirmwareUpdateServiceImplement> as FirmwareUpdateServiceImplement)

redrawOnUserEvents(window)
tapOnKeys(window)
// Drawing waits for this, since samples translate some texts only once, when they are built.
await changeLanguage(LocaleUtility.getCompatibleLanguage(parameters.get('language')))
document.documentElement.lang = currentLanguage()
drawPage(registry, '#app', Showcase)
