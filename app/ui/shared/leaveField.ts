/** For the keyboard's own "Done": it puts the keyboard away. While a word is converted from its sounds, the key belongs to it. */
export function leaveField({ target, isComposing }: KeyboardEvent): void {
  if (!isComposing) (target as HTMLElement).blur()
}
