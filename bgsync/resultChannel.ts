import type { Messages } from '@/domain/entity/backgroundSync/messages'

declare global {
  /** The Android shell puts it into the background page. */
  var android: { resultCallback(type: string, json?: string): void } | undefined
}

/**
 * Tells the shell something. It has heard it before this returns, so messages arrive in the order in which they were
 * sent. Nobody waits for an answer, and a message that can't be delivered must not stop its sender.
 */
export function sendMessage<Type extends keyof Messages>(
  type: Type,
  ...[payload]: Messages[Type] extends void ? [] : [Messages[Type]]
): void {
  console.debug('To the shell:', type, payload)
  const json = JSON.stringify(payload) as string | undefined
  try {
    if (globalThis.android) {
      if (json === undefined) android!.resultCallback(type)
      else android!.resultCallback(type, json)
    } else {
      const call = new XMLHttpRequest()
      const query = `type=${encodeURIComponent(type)}&data=${encodeURIComponent(String(json))}`
      call.open('POST', `file:///sendmessage?${query}`, false)
      call.send()
    }
  } catch (error) {
    console.error(`The shell did not take the message "${type}"`, error)
  }
}
