/*
 * Checks how the app behaves in the moments between two screens or windows, and in what order
 * windows lie. The app runs in the iframe '#main'. The snippets given to inApp are source text
 * that imports the app's own modules, so they work on the state that the app is using. Where a
 * moment matters they look right after a drawing, by onDrawn, which a test from outside could
 * easily miss.
 */
import type { FrameLocator } from 'playwright-core'
import { expect, test } from 'vitest'
import { inApp, useBrowser } from './browser'

const open = useBrowser()

/**
 * An expression as text, pasted into the snippet below. A module imported again by the same
 * address is the same instance, so the change of route reaches the running app.
 */
const location = `import('/app/base/location.ts').then(({ pageLocation }) => pageLocation)`

test('while screens slide no tap counts, ids mean the new one, and the old one stays as it was drawn', async () => {
  const page = await open()
  const app: FrameLocator = page.frameLocator('#main')
  await app.locator('.launch').waitFor()
  // Waits for the drawing in which both views exist, then sets the animations to 100 ms, so the
  // outcome does not hang on the speed of the machine. Two points near the left and right edge are
  // probed: a hit on the view itself, rather than on something within it, means that a tap reaches
  // no button.
  const seen = await inApp(
    page,
    `Promise.all([${location}, import('/app/base/redraw.ts')]).then(([location, { onDrawn }]) => new Promise((resolve) => {
      document.querySelector('.launch').id = 'old'
      document.querySelector('#old').insertAdjacentHTML('beforeend', '<svg id="graph"><clipPath id="plot" /></svg>')
      const stop = onDrawn(() => {
        const [old, next] = document.querySelectorAll('.view')
        if (!next) return
        stop()
        for (const one of document.getAnimations()) one.currentTime = 100
        const touched = [5, 380].map((x) => document.elementFromPoint(x, 400).matches('.view'))
        const ids = [...old.querySelectorAll('[id]')].map(({ id }) => id)
        resolve({ ids, touched, isSliding: next.getBoundingClientRect().left > 0 })
      })
      location.configure([{ path: '/next', page: 'launch/launch' }], '/next')
      location.transitionAnimation = 'pushAnimation'
      location.replace('/next')
      dispatchEvent(new Event('click'))
    }))`,
  )
  // The old screen gives up 'old' and 'graph', so that looking up an id finds the new screen's
  // element. 'plot' stays, as a clip path is referred to by its id and the drawing could change
  // without it.
  expect(seen).toEqual({ ids: ['plot'], touched: [true, true], isSliding: true })
  // The second view goes when the slide is over, and the click then shows that taps count again.
  await app.locator('.view').nth(1).waitFor({ state: 'detached' })
  await app.locator('.launch').click()
})

test('a window takes no tap before somebody can have seen it, nor does what it uncovers', async () => {
  const page = await open()
  const app = page.frameLocator('#main')
  await app.locator('.launch').waitFor()
  // Each act is looked at twice: right after the drawing, and after its animations were finished
  // by hand. Endless ones are left out, because finish() throws on them. indexOf gives -1 for no
  // window, so adding 1 makes 0, which falls through to the page or to null.
  const seen = await inApp(
    page,
    `Promise.all([import('/app/base/modals.ts'), import('/app/base/redraw.ts')]).then(async ([modals, { drawNow, onDrawn }]) => {
      // However long this machine takes, nobody's time ends before it has looked.
      const slow = new CSSStyleSheet()
      slow.replaceSync('dialog { animation-duration: 3600s !important } .view::after { animation-delay: 3600s !important }')
      document.adoptedStyleSheets.push(slow)
      const windows = () => [...document.querySelectorAll('dialog')]
      const drawn = () => new Promise((resolve) => {
        const stop = onDrawn(() => windows().length === modals.openModals.length && (stop(), resolve()))
        drawNow()
      })
      /** What takes a tap on the window and one beside it: a window by its number, or the page. */
      const takers = () => [[195, 422], [5, 100]].map((place) => {
        const one = document.elementFromPoint(...place)
        return windows().indexOf(one?.closest('dialog')) + 1 || (one?.closest('.view-scroll') ? 'page' : null)
      })
      const open = () => modals.openModal('shared/dialog/message-dialog', { title: 'Delete?', lines: [], buttons: [] })
      const close = () => modals.openModals.at(-1).close()
      const seen = []
      for (const act of [open, open, close, close]) {
        act()
        await drawn()
        const moving = document.getAnimations().filter((one) => one.effect.getTiming().iterations !== Infinity)
        const atOnce = takers()
        for (const one of moving) one.finish()
        seen.push([atOnce, takers()])
      }
      return seen
    })`,
  )
  // Null means that neither a window nor the page's content takes the tap.
  const none = [null, null]
  // One row for each act: open, open, close, close. Window 2 gives way to window 1, and that to
  // the page, with nothing taking the tap at first. The place beside a window gives the same
  // number, as a tap on the backdrop goes to its dialog.
  expect(seen).toEqual([
    [none, [1, 1]],
    [none, [2, 2]],
    [none, [1, 1]],
    [none, ['page', 'page']],
  ])
})

test('dialogs stand on each other and go one by one; a stranger’s text stays text', async () => {
  const page = await open()
  const app = page.frameLocator('#main')
  await app.getByRole('button').first().waitFor()
  await inApp(
    page,
    `import('/app/domain/usecase/shared/dialog/ModalDialogServiceImplement.ts').then(({ ModalDialogServiceImplement, MessageParam }) => {
      const dialogs = new ModalDialogServiceImplement()
      dialogs.errorDialogOpen(['EMSG_APP_INIT', 'GMSG_M_REBOOT_OR_REINSTALL'], () => {}, 0x900002, 0)
      dialogs.errorDialogOpen(['Found <b>{{name}}</b>', null], () => {}, null, 0, null, null,
        new MessageParam({ name: '<img src=x onerror="top.hacked = true">' }, null))
      dispatchEvent(new Event('click'))
    })`,
  )
  const dialogs = app.getByRole('dialog')
  await expect.poll(() => dialogs.count()).toBe(2)
  // The markup of the message itself stays an element, while the name put into it comes out
  // escaped, as plain text.
  expect(await dialogs.last().locator('h2').innerHTML()).toBe(
    'Found <b>&lt;img src=x onerror="top.hacked = true"&gt;</b>',
  )
  await page.keyboard.press('Escape')
  await dialogs.last().getByRole('button', { name: 'OK' }).click()
  // One left shows that Escape closed nothing: otherwise OK would have hit the first dialog and
  // left none.
  await expect.poll(() => dialogs.count()).toBe(1)
  expect(await dialogs.innerText()).toContain('90-0000-0002')
  await dialogs.getByRole('button', { name: 'OK' }).click()
  await expect.poll(() => dialogs.count()).toBe(0)
})

test('of two dialogs opened in one go the later lies on top, also when it could come first', async () => {
  const page = await open()
  const app = page.frameLocator('#main')
  await app.getByRole('button').first().waitFor()
  // A promise runs its executor at once, so letCome is the real resolver before the route can need
  // it.
  let letCome = () => {}
  const isFree = new Promise<void>((resolve) => (letCome = resolve))
  await page.route(/progress-dialog.vue$/, (route) => isFree.then(() => route.continue()))
  const show = (act: string) =>
    inApp(
      page,
      `Promise.all([import('/app/domain/usecase/shared/dialog/ModalDialogServiceImplement.ts'), import('/app/base/redraw.ts')])
        .then(([{ ModalDialogServiceImplement }, { drawNow, onDrawn }]) => {
          const dialogs = new ModalDialogServiceImplement()
          ${act}
          drawNow()
          return new Promise((resolve) => onDrawn(resolve))
        })`,
    )
  const message = `dialogs.errorDialogOpen(['EMSG_APP_INIT', null], () => {}, null, 0)`
  // Shown once beforehand, so that this dialog's component is loaded already and could overtake
  // the one held back.
  await show(message)
  await app.getByRole('button', { name: 'OK' }).click()
  await show(`dialogs.progressDialogOpen('BTN_NEXT', null, null, 'BTN_NEXT'); ${message}`)
  // Let go after a drawing in which the progress dialog still lacked its component.
  letCome()
  await expect.poll(() => app.locator('dialog').count()).toBe(2)
  // Playwright clicks nothing that is covered, so this fails if the progress dialog has come to
  // lie on top.
  await app.getByRole('button', { name: 'OK' }).click()
  await expect.poll(() => app.locator('dialog').count()).toBe(1)
})
