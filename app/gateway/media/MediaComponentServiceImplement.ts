import { exec } from '@/base/shell'
import { after } from '@/base/timers'
import { MediaComponentServiceError, MediaError } from '@/domain/entity/error/MediaComponentServiceError'

declare module '@/base/registry' {
  interface Services {
    mediaComponentService: MediaComponentServiceImplement
  }
}

export interface PictureOptions {
  /** From 0 to 100. */
  readonly quality: number
  /** It keeps its proportions and fits into these. */
  readonly targetWidth: number
  readonly targetHeight: number
  /** Turned as it was taken. */
  readonly correctOrientation: boolean
}

/** The phone only tells in words what went wrong, each system in its own. */
const phrases = {
  permission: [
    'Open settings by user',
    'Permission Denial: This application is not allowed to access Photo data.',
    'requestAuthorization denied by user',
  ],
  cancel: ['Selection cancelled.', 'no image selected'],
  full: ['No space left on device', 'Retrieved asset is nil'],
  illegal: ['Unable to retrieve path to picture!', 'Unable to create bitmap!'],
}
type Reason = keyof typeof phrases

type Action = 'requestAuthorization' | 'getPicture' | 'saveImage'
const errors: Record<Action, Partial<Record<Reason, MediaError>> & { readonly otherwise: MediaError }> = {
  requestAuthorization: { permission: MediaError.PERMISSION_DENIAL, otherwise: MediaError.SYSTEM_ERROR },
  getPicture: {
    permission: MediaError.PERMISSION_DENIAL,
    cancel: MediaError.USER_CANCEL,
    full: MediaError.PHOTO_READ_DISC_FULL,
    illegal: MediaError.PHOTO_READ_ILLEGAL_FILE,
    otherwise: MediaError.READ_SYSTEM_ERROR,
  },
  saveImage: {
    permission: MediaError.PERMISSION_DENIAL,
    full: MediaError.PHOTO_WRITE_DISC_FULL,
    otherwise: MediaError.WRITE_SYSTEM_ERROR,
  },
}

const SAVE_IMAGE_TIME_OUT = 3000

/** The phone's photo library. Rejects with a `MediaComponentServiceError`. */
export class MediaComponentServiceImplement {
  requestAuthorization(access: { readonly read: boolean; readonly write: boolean }): Promise<void> {
    return ask('requestAuthorization', access)
  }

  /** Lets the user choose one. Gives the address of a JPEG that the page can read, and waits as long as that takes. */
  getPicture(options: PictureOptions): Promise<string | null> {
    return ask('getPicture', options)
  }

  /** The phone doesn't always answer; the image may have been saved all the same. */
  saveImage(url: string, album: string): Promise<unknown> {
    const late = new Promise<never>((_, reject) =>
      after(SAVE_IMAGE_TIME_OUT, () => reject(new MediaComponentServiceError(MediaError.WRITE_SYSTEM_ERROR))),
    )
    return Promise.race([ask('saveImage', url, album), late])
  }
}

const ask = <Answer>(action: Action, ...args: unknown[]): Promise<Answer> =>
  new Promise((resolve, reject) =>
    exec(
      (answer) => resolve(answer as Answer),
      (failure) => reject(readError(action, failure)),
      'PhotoLibrary',
      action,
      args,
    ),
  )

function readError(action: Action, failure: unknown): MediaComponentServiceError {
  console.log('The photo library', action, failure)
  const text = typeof failure === 'string' ? failure : ''
  const codes = errors[action]
  const reason = (Object.keys(phrases) as Reason[]).find(
    (one) => codes[one] && phrases[one].some((phrase) => text.includes(phrase)),
  )
  return new MediaComponentServiceError((reason && codes[reason]) ?? codes.otherwise)
}
