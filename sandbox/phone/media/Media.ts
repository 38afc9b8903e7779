/*
 * Answers the page's calls by action name, through each call's own succeed or fail. Taking a
 * picture and sharing need a person: ask hands the question to askPerson, which reports it to the
 * call kept by "show" and waits until an "answer" call brings the reply. A chosen fault is looked
 * up before any action runs.
 */
import type { NativeCall, NativeService } from '@sandbox/phone/NativeService'
import { faults, type Fault } from './faults'

export interface Copied {
  readonly kind: 'copied'
  readonly text: string
}
/** What the phone shows over the app, and somebody answers: its photos, or who shall get something. */
export type MediaQuestion =
  | { readonly kind: 'photo' }
  | {
      readonly kind: 'share'
      readonly message: string | null
      readonly subject: string | null
      readonly image: string | null
    }

/**
 * Whether it succeeded picks the callback of the waiting call; the value is passed to it
 * unchanged.
 */
export interface MediaAnswer {
  readonly succeeded: boolean
  readonly value?: unknown
}

/** The phone's photo library, its share sheet and its clipboard. */
export class Media implements NativeService {
  fault: Fault | null = null
  copied: string | null = null
  /** What was saved, by album. */
  readonly albums = new Map<string, string[]>()
  /** The page shows the question; tests answer at once. */
  askPerson = (question: MediaQuestion): Promise<MediaAnswer> =>
    new Promise((answer) => {
      // Kept before the question is reported, so that even the quickest answer finds it.
      this.answerPage = answer
      this.screen?.report(question)
    })
  private screen?: NativeCall
  private answerPage?: (answer: MediaAnswer) => void

  call(call: NativeCall): void {
    const { action, args, succeed, fail } = call
    const failures: Record<string, unknown> = this.fault ? faults[this.fault] : {}
    // An action listed with undefined is left without any answer, while one not listed works as
    // usual; only hasOwn tells these two apart.
    if (Object.hasOwn(failures, action)) return failures[action] === undefined ? undefined : fail(failures[action])
    switch (action) {
      case 'show':
        // Neither succeeds nor fails: the call stays open, because later questions and copied
        // texts are reported through it.
        this.screen = call
        return
      case 'answer':
        this.answerPage?.(args[0] as MediaAnswer)
        return succeed()
      case 'requestAuthorization':
        return succeed()
      case 'getPicture':
        return this.ask(call, { kind: 'photo' })
      case 'saveImage': {
        const [image, album] = args as string[]
        // Adds to the end of a new list, so the same image saved twice is there twice.
        this.albums.set(album, [...(this.albums.get(album) ?? []), image])
        return succeed({ album })
      }
      case 'share': {
        const [message, subject, image] = args as (string | null)[]
        return this.ask(call, { kind: 'share', message, subject, image })
      }
      case 'copy':
        this.copied = args[0] as string
        this.screen?.report({ kind: 'copied', text: this.copied })
        return succeed()
      default:
        fail(`There is no action "${action}"`)
    }
  }

  pageGone(page: string): void {
    // Another page's going must not take away the screen of the one that still shows questions.
    if (this.screen?.page === page) this.screen = undefined
  }

  private ask({ succeed, fail }: NativeCall, question: MediaQuestion): void {
    void this.askPerson(question).then(({ succeeded, value }) => (succeeded ? succeed : fail)(value))
  }
}
