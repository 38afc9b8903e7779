import { existsSync, readFileSync } from 'node:fs'
import type { Connect } from 'vite'

const font = 'node_modules/@fontsource-variable/inter/files/inter-latin-wght-normal.woff2'
const types: Readonly<Record<string, string>> = { html: 'text/html; charset=utf-8', svg: 'image/svg+xml' }

/**
 * The app's own pages and pictures are written in the phone's font. Neither a picture nor a page in a closed frame may
 * fetch it, so it comes inside.
 */
export const serveLocalFiles: Connect.NextHandleFunction = (request, response, next) => {
  const file = `resource${new URL(request.url!, 'http://phone').pathname}`
  const type = types[file.split('.').at(-1)!]
  if (!type || !existsSync(file)) return next()
  const style = `<style>
    @font-face { font-family: Phone; font-weight: 100 900; src: url(data:font/woff2;base64,${readFileSync(font, 'base64')}) }
    :not(pre) { font-family: Phone, 'Noto Sans CJK JP', sans-serif !important }
  </style>`
  response.setHeader('Content-Type', type)
  response.end(readFileSync(file, 'utf8').replace(/(?<=^<svg[^>]*>)|(?=<\/head>)/, style))
}
