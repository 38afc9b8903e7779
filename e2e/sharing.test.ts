/*
 * Follows one workout through both ways of sharing it: as a photo that a finger and a wheel have
 * placed, and as a public page on the web. The workouts have to be synchronised before the list is
 * opened, since the test picks its first row. The photo is judged by the `src` of its preview, the
 * page by the status that its address answers with.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'
import { putFinger } from './finger'
import { Person } from './Person'
import { goTo, signIn, withServices } from './services'

const open = useBrowser()

test('a workout goes out on a photo, as a finger has placed it, and has a page as long as everybody may see it', async () => {
  const page = await open()
  await page.emulateMedia({ reducedMotion: 'reduce' })
  const person = await Person.withNewPhone(page, 'sharing')
  const { app } = person
  await signIn(page)
  await withServices(page, `await get('dataSyncUseCaseService').syncData()`)
  await goTo(page, '/workout-list')
  await app.locator('.workout-row').first().click()
  const sheet = app.getByRole('dialog')
  const press = (name: string) => sheet.getByRole('button', { name, exact: true }).click()
  // Opens the share menu of the workout and picks one way, so it needs the workout's own screen to
  // be shown.
  const shareAs = async (key: string) => {
    await person.tap('workoutDetail.share')
    await app.getByRole('menuitem', { name: person.text(key) }).click()
  }

  // A damaged photo ends in a message to confirm. Sharing then has to be started over from the
  // workout.
  await shareAs('STR_WORKOUT_DETAIL-040')
  await press('damaged')
  await press(person.text('BTN_OK'))
  // Without a photo there was nothing to stay for.
  await shareAs('STR_WORKOUT_DETAIL-040')
  await press('wide')
  await app.getByRole('button', { name: 'Frame 4' }).click()
  /** For a second after one sheet a tap opens no other, and whoever is as quick as this one waits. */
  const openSheet = async (key: string) => {
    const isComing = () => withServices(page, `return get('socialsharing').processFlg`)
    await expect.poll(isComing).toBe(false)
    await person.tap(key)
  }
  const sharePhoto = async (): Promise<string | null> => {
    await openSheet('STR_PHOTOEDIT-003')
    return sheet.getByRole('img').getAttribute('src')
  }
  const first = await sharePhoto()
  await press('Cancel')
  const photo = app.locator('.photo-layers img')
  const place = await photo.getAttribute('style')
  const finger = await putFinger(page, app.locator('.photo-layers'), 100, 100)
  await finger.move(50)
  await finger.lift()
  // A photo as high as its frame moves sideways alone.
  expect(await photo.getAttribute('style')).toBe(place)
  // The wheel acts where the mouse is, so the mouse has to be over the photo first.
  await app.locator('.photo-layers').hover()
  await page.mouse.wheel(0, -300)
  await expect.poll(() => photo.getAttribute('style')).not.toBe(place)
  const second = await sharePhoto()
  // The second picture has to differ from the first, or the new place of the photo would not have
  // reached it.
  expect(second).not.toBe(first)
  expect(await sheet.getByRole('img').evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBe(1080)
  await press('Send')
  // What the phone was handed has the same source as the preview in the sheet, so the person has
  // seen just what goes out.
  expect(await page.getByLabel('Last shared').getByRole('img').getAttribute('src')).toBe(second)
  await person.tap('BTN_BACK')

  await shareAs('STR_WORKOUT_DETAIL-039')
  // A drawing with figures would pass for a preview.
  expect(await app.locator('.share-picture').textContent()).toBe('')
  const choice = app.getByRole('combobox', { name: person.text('STR_SNS_004') })
  // Until it is known who may see it.
  await app
    .locator('.choice .van-cell__value', { hasText: person.text('STR_SNS_009') })
    .first()
    .waitFor()
  await choice.selectOption(person.text('STR_SNS_008'))
  await openSheet('STR_SNS_010')
  const [address] = /http\S+/.exec(await sheet.innerText())!
  await press('Send')
  // Asks for the page anew at each call: 200 while it is shared with everybody, 404 once that has
  // been taken back.
  const statusOfPage = async () => (await page.request.get(address)).status()
  expect(await statusOfPage()).toBe(200)
  await choice.selectOption(person.text('STR_SNS_009'))
  await person.tap('STR_SNS_003')
  // Being back at the workout marks the change as done. Asking earlier could still find the page.
  await app.locator('.workout-heading').waitFor()
  expect(await statusOfPage()).toBe(404)
})
