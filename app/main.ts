import '@/ui/shared/controls.css'
import '@/ui/shared/theme.css'
import { listen, redrawOnUserEvents, tapOnKeys } from '@/base/events'
import { pageLocation } from '@/base/location'
import { Registry } from '@/base/registry'
import { routeConfig } from '@/config/routeConfig'
import { runBlock } from '@/config/runBlock'
import { app } from '@/module'
import { drawPage } from '@/ui/drawPage'
import { pageExists } from '@/ui/pages'

listen(document, 'deviceready', whenHostAllows, { once: true })

/** A host that has something to show first marks the page with `need-wait` and says when the app may start. */
function whenHostAllows(): void {
  if (!document.getElementById('need-wait')) return start()
  const stop = listen<MessageEvent>(window, 'message', ({ data }) => {
    if (data !== 'startApp') return
    stop()
    start()
  })
}

function start(): void {
  const registry = new Registry(app)
  redrawOnUserEvents(window)
  tapOnKeys(window)
  runBlock(registry, window)
  routeConfig(pageExists)
  pageLocation.follow(window)
  drawPage(registry, '#app')
}
