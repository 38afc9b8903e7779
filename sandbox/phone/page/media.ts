/*
 * Shows over the app what the phone's media service reports. A copied text goes straight to the
 * desk; a question becomes a modal sheet, whose buttons all end in one "answer" call back to the
 * service, which settles the app's waiting request.
 */
import type { Copied, MediaAnswer, MediaQuestion } from '../media/Media'

/** Over the app: the phone's photos, and its sheet for sending something. */
const photos = Object.entries(
  import.meta.glob<string>('../photos/*.jpg', { query: '?url', import: 'default', eager: true }),
).map(([path, address]) => ({ name: path.replace(/.*\/|\.jpg$/g, ''), address }))
/** Begins like a photo and ends at once. */
const damaged = { name: 'damaged', address: 'data:image/jpeg;base64,/9j/4AAQSkZJRg==' }

export function showMedia(question: MediaQuestion | Copied): void {
  if (question.kind === 'copied') return keepBeside('#copied', question.text)
  const sheet = document.createElement('dialog')
  sheet.className = 'phone-sheet'
  const answer = (succeeded: boolean, value?: unknown) => {
    sheet.remove()
    const args: [MediaAnswer] = [{ succeeded, value }]
    nativeShell.exec(() => {}, console.error, 'PhotoLibrary', 'answer', args)
  }
  const send = () => {
    // The pieces are built anew for the desk, since those in the sheet go away with it.
    if (question.kind === 'share') keepBeside('#shared', ...showShared(question))
    answer(true, true)
  }
  // Cancelling means different things to the app: without a photo its request fails, while a share
  // that was not sent still succeeds, with false.
  const cancel = () => (question.kind === 'photo' ? answer(false, 'no image selected') : answer(true, false))
  sheet.append(
    ...(question.kind === 'photo' ? offerPhotos((address) => answer(true, address)) : showShared(question)),
    makeButton('Cancel', cancel),
  )
  // Photos need no such button, as choosing one already answers.
  if (question.kind === 'share') sheet.append(makeButton('Send', send))
  // Reached by the Escape key and by the desk's back button, which sends this event to the sheet.
  sheet.oncancel = cancel
  // A dialog must be in the document before showModal, which throws otherwise.
  document.body.append(sheet)
  sheet.showModal()
}

/** On the desk, to look at. */
const keepBeside = (place: string, ...shown: (Node | string)[]): void =>
  parent.document.querySelector(place)?.replaceChildren(...shown)

function makeButton(name: string, act: () => void): HTMLElement {
  const button = document.createElement('button')
  button.textContent = name
  button.onclick = act
  return button
}

const makePicture = (src: string, alt: string) => Object.assign(new Image(), { src, alt })

function offerPhotos(choose: (address: string) => void): HTMLElement[] {
  const grid = document.createElement('div')
  for (const { name, address } of [...photos, damaged]) {
    // The app gets a full address, resolved against this page; the damaged photo's data address
    // stays as it is.
    const button = makeButton('', () => choose(new URL(address, location.href).href))
    button.append(makePicture(address, name))
    grid.append(button)
  }
  return [grid]
}

function showShared({ message, image }: Extract<MediaQuestion, { kind: 'share' }>): HTMLElement[] {
  const text = document.createElement('p')
  text.textContent = message
  // The picture stands above the text, and whichever is null or empty is left out.
  return [...(image ? [makePicture(image, 'What is shared')] : []), ...(message ? [text] : [])]
}
