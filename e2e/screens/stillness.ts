/** Runs in the page: ends when nothing has changed or moved for a moment. What only turns is given up on. */
export function stillness(): Promise<void> {
  const [moment, patience] = [100, 2200]
  const begin = performance.now()
  const isMoving = (): boolean =>
    document
      .getAnimations()
      .some((one) => one.playState === 'running' && one.effect!.getTiming().iterations !== Infinity)
  const isTurning = (): boolean =>
    performance.now() - begin < patience &&
    document.querySelector('.van-loading, .launch, .local-page:not(.stands)') !== null
  return new Promise((resolve) => {
    const look = (): void => {
      if (isMoving() || isTurning()) return wait()
      observer.disconnect()
      resolve()
    }
    let timer = setTimeout(look, moment)
    const wait = (): void => {
      clearTimeout(timer)
      timer = setTimeout(look, moment)
    }
    const observer = new MutationObserver(wait)
    observer.observe(document, { subtree: true, childList: true, attributes: true, characterData: true })
  })
}
