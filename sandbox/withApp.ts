import { afterEach, beforeEach, expect, vi } from 'vitest'
import { openModals } from '@/base/modals'
import { redraw } from '@/base/redraw'
import { Registry, type Module } from '@/base/registry'
import { changeLanguage } from '@/base/translation'
import type { AppUser } from '@/domain/entity/account/AppUser'
import { UserInformationData } from '@/domain/entity/account/UserInformationData'
import { SexId } from '@/domain/entity/constant/settings'
import type { MessageDialog } from '@/domain/usecase/shared/dialog/MessageDialogs'
import { ProgressDialog } from '@/domain/usecase/shared/dialog/ProgressDialog'
import { promised } from '@/gateway/ask'
import { app } from '@/module'
import { withWebManager } from '@sandbox/cloud/withWebManager'

/** On the phone they come with their screens. */
const features = import.meta.glob<Module>('../app/domain/usecase/*/**/module.ts', { import: 'default', eager: true })

const usualSetTimeout = globalThis.setTimeout
/** From here on it is no pause, but what the app and the phone leave each other, and on a busy machine they need it. */
const PATIENCE = 5000

/** What a dialog shows; of a piece of work also which item is under way. */
type Shown = MessageDialog & Partial<Pick<ProgressDialog, 'count'>>

const read = ({ line, count, button }: ProgressDialog): Shown => ({
  lines: [line],
  count,
  buttons: button ? [button] : [],
})

/**
 * The whole app below its screens, on a phone with watches and servers, for somebody who is signed in and has told who
 * she is. Pauses are a hundred times shorter. Only for files that have a world of their own.
 */
export function withApp() {
  const { its, datastore, main, web, call } = withWebManager()
  const of = {} as { registry: Registry }

  beforeEach(async () => {
    vi.stubGlobal('setTimeout', (act: () => void, milliseconds = 0, ...given: []) =>
      usualSetTimeout(act, milliseconds < PATIENCE ? milliseconds / 100 : milliseconds, ...given),
    )
    vi.stubGlobal('localStorage', its.phone.webStorage)
    await changeLanguage('en')
    const user = { userId: web.user, dateOfBirth: '1980-02-29', sex: SexId.FEMALE }
    await call(web.manager.setUserInfo, Object.assign(new UserInformationData(), user))
    await call(web.manager.setWellnessBasicInfo, web.user, { height: 168.5, physicalActivityLevel: 1 })
    await call(web.manager.setBodyWeight, web.user, { date: '2024-03-10', bodyWeight: 57.3 })
    of.registry = new Registry(app, ...Object.values(features))
    await its.page.run(() => {
      of.registry.get('ApplicationSettingCallService').setSetting({ userInfo: user as AppUser })
      return promised(of.registry.get('deviceManager')).initialize()
    })
  })
  afterEach(() => {
    openModals.forEach((modal) => modal.close())
    vi.unstubAllGlobals()
  })

  const shown = () =>
    openModals.map(({ values }) => (values instanceof ProgressDialog ? read(values) : (values as Shown)))
  /** Waits for a dialog with that button, presses it, and gives what the dialog said once the page has dealt with it. */
  async function press(title: string): Promise<readonly string[]> {
    const dialog = await vi.waitFor(() => {
      const found = shown().find(({ buttons }) => buttons.some((button) => button.title === title))
      return found ?? expect.fail(`Nobody offers "${title}": ${JSON.stringify(shown())}`)
    })
    // Whatever the page is busy with: this comes from outside.
    redraw()
    its.page.run(dialog.buttons.find((button) => button.title === title)!.act)
    await new Promise(setImmediate)
    return dialog.lines
  }
  return { its, datastore, main, web, call, of, shown, press }
}
