/** What the scripts of the desk have in common. */

export const find = <Element extends HTMLElement>(selector: string): Element =>
  document.querySelector<Element>(selector)!

/** Does something to what lies on the desk, which answers how it is then. */
export async function move<Answer>(action: string, value: unknown = null): Promise<Answer> {
  const response = await fetch(`/desk/${action}`, { method: 'POST', body: JSON.stringify(value) })
  return (await response.json()) as Answer
}

/** A list that does something and then stands at its first line again. */
export function offer<Value>(selector: string, choices: Readonly<Record<string, Value>>, act: (value: Value) => void) {
  const list = find<HTMLSelectElement>(selector)
  list.append(new Option('Choose', ''), ...Object.keys(choices).map((text) => new Option(text)))
  list.onchange = () => {
    act(choices[list.value])
    list.value = ''
  }
}

/** Much happens by itself; and while the server starts anew nobody answers. */
export function keepLooking(look: () => Promise<unknown>, milliseconds: number): void {
  void look()
  setInterval(() => void look().catch(() => {}), milliseconds)
}
