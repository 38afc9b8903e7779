/*
 * Builds the frame folder anew from the tables below. First come the grounds and icons as SVG,
 * then a JSON file for each design and number of values. Last, a browser page draws each frame
 * over a photo with the app's own drawing code, and the results are saved as thumbnails. Both the
 * JSON files and the thumbnails get their data from template(), so they agree. The pictures are
 * written before the browser starts, since the frames refer to them by path.
 */
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { chromium } from 'playwright-core'
import { findBrowser } from './findBrowser.mjs'
import { installBrowser } from './installBrowser.mjs'
import { installPackages } from './prepare.mjs'

/**
 * Writes the frames that lie over photos, their pictures, and for each what somebody sees who chooses one. Any change of
 * the table below shows after `node tools/frames.mjs`.
 */
installPackages()
installBrowser()
const { loadModule } = await import('./loadModule.mjs')
const { serveApp } = await loadModule('/e2e/serveApp.ts')

const [white, ink] = ['#ffffff', '#14292d']
const shade = (opacity) => `fill="#0b1a1d" fill-opacity="${opacity}"`
/** From one opacity above to another one below. */
const fade = (path, ...opacities) => {
  // The id is made of the opacities because finder holds two fades in one drawing: fade-0.5-0 and
  // fade-0-0.6 must not be mixed up.
  const id = `fade-${opacities.join('-')}`
  // The position in the list is the offset, so a fade takes exactly two opacities, at 0 and at 1.
  const stops = opacities.map((one, at) => `<stop offset="${at}" stop-color="#0b1a1d" stop-opacity="${one}"/>`).join('')
  return `<linearGradient id="${id}" x2="0" y2="1">${stops}</linearGradient><path d="${path}" fill="url(#${id})"/>`
}
/**
 * All are drawn on a square of 1080. In mount the evenodd rule makes the inner path a hole for the
 * photo, which leaves a border of 60 at the top and sides and of 180 at the bottom, where the
 * values stand at 988.
 */
const grounds = {
  band: fade('M0 740h1080v340H0Z', 0, 0.8),
  veil: `<path d="M0 0h1080v1080H0Z" ${shade(0.46)}/>`,
  strip: `<path d="M0 0h520v1080H0Z" ${shade(0.62)}/>`,
  mount: `<path d="M0 0h1080v1080H0ZM60 60v840h960V60Z" fill="#fff" fill-rule="evenodd"/>`,
  finder: `${fade('M0 0h1080v300H0Z', 0.5, 0)}${fade('M0 780h1080v300H0Z', 0, 0.6)}<path
    d="M40 190V40h150M890 40h150v150M1040 890v150H890M190 1040H40V890" fill="none" stroke="#fff" stroke-width="6"/>`,
  badge: `<circle cx="790" cy="770" r="262" fill="#f7faf8" fill-opacity=".95"/>`,
}

/**
 * row(970, 2) gives [[0, 970], [0, 970]]. The x may stay 0 because each design that uses it names
 * a horizontal layout.
 */
const row = (y, count) => Array.from({ length: count }, () => [0, y])
/**
 * column(790, 700, 840) gives [[790, 700], [790, 840]].
 */
const column = (x, ...heights) => heights.map((y) => [x, y])
/**
 * The order counts: the design for two values takes the first two.
 */
const corners = [
  [84, 80],
  [84, 932],
  [600, 932],
]
/** By the number of values: the size of the letters in points, and where each value stands if no layout places it. */
const designs = [
  {
    ground: 'band',
    layout: 'horizontal_uniformity',
    look: { textBaseline: 'middle' },
    two: [72, row(970, 2)],
    three: [48, row(970, 3)],
  },
  {
    ground: 'veil',
    layout: 'align_center',
    look: { textBaseline: 'middle' },
    two: [96, column(0, 440, 640)],
    three: [96, column(0, 340, 540, 740)],
  },
  { ground: 'strip', layout: 'vertical_uniformity', two: [60, column(40, 0, 0)], three: [60, column(40, 0, 0, 0)] },
  {
    ground: 'mount',
    layout: 'horizontal_uniformity',
    colour: ink,
    bgColor: white,
    look: { textBaseline: 'middle' },
    two: [48, row(988, 2)],
    three: [42, row(988, 3)],
  },
  {
    ground: 'finder',
    two: [48, corners.slice(0, 2)],
    three: [48, corners],
  },
  {
    ground: 'badge',
    colour: ink,
    look: { textBaseline: 'middle', textAlign: 'center' },
    two: [48, column(790, 700, 840)],
    three: [42, column(790, 650, 770, 890)],
  },
]

const folder = 'resource/frame-template'
const write = (path, text) => writeFileSync(`${folder}/${path}`, text)
const json = (value) => `${JSON.stringify(value, null, 2)}\n`
const drawing = (size, body) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 ${size} ${size}">${body}</svg>\n`
const picture = (name) => ({ other: `resource/frame-template/img/${name}` })
/**
 * From the name a frame uses to the name of the drawing in the Tabler set.
 */
const icons = { distance: 'route', time: 'clock', pace: 'stopwatch', heart: 'heartbeat' }

/**
 * The set is 'two' or 'three' and picks the entry of that name in the design; the index is the
 * place in designs and also part of the file names.
 */
function template(index, set) {
  const { ground, layout = null, colour = white, bgColor = '#1d3a40', look, [set]: values } = designs[index]
  const [size, places] = values
  // As high as the letters.
  const side = Math.trunc((size * 4) / 3)
  // The margins grow with the letters. Size 48 gives an icon of 64 with 11 to its right, and a
  // unit in size 24 with 6 to its left and 4 below.
  const none = { top: 0, right: 0, bottom: 0, left: 0 }
  // Has to be one of the tones for which icons are written below, as it becomes part of their file
  // name.
  const tone = colour === white ? 'white' : 'ink'
  // Two values are distance and time; a third adds other.
  const texts = ['distance', 'time', 'other'].slice(0, places.length)
  // The last loop writes the thumbnail under this same name.
  const thumbnail = picture(`${set}-${index}.jpg`)
  return {
    index,
    name: ground,
    bgColor,
    defaultFrame: layout,
    // The screen itself marks the chosen one.
    thumbnail: { notSelected: thumbnail, selected: thumbnail },
    dataParam: {
      font: { size, color: colour, decoration: 'bold' },
      icon: {
        size: { w: side, h: side },
        margin: { ...none, right: Math.round(side / 6) },
        src: Object.fromEntries(Object.keys(icons).map((name) => [name, picture(`${name}-${tone}.svg`).other])),
      },
      unit: {
        font: { size: size / 2, color: colour, decoration: 'normal' },
        margin: { ...none, left: Math.round(side / 11), bottom: Math.round(side / 18) },
      },
      ...look,
    },
    components: [
      {
        type: 'image',
        isShow: true,
        matrix: { x: 0, y: 0 },
        image: { size: { w: 1080, h: 1080 }, src: picture(`${ground}.svg`) },
      },
      ...texts.map((kind, at) => ({
        type: 'text',
        isShow: true,
        matrix: { x: places[at][0], y: places[at][1] },
        text: { kind },
      })),
    ],
  }
}

// Clears out frames of designs that are gone, so it has to come before the first write.
rmSync(folder, { recursive: true, force: true })
for (const name of ['two-data', 'three-data', 'img']) mkdirSync(`${folder}/${name}`, { recursive: true })
write('count', `${designs.length}\n`)
write('frame-base.json', json(template(0, 'three')))
for (const [name, body] of Object.entries(grounds)) write(`img/${name}.svg`, drawing(1080, body))
const { icons: drawn } = JSON.parse(readFileSync('node_modules/@iconify-json/tabler/icons.json', 'utf8'))
for (const [name, icon] of Object.entries(icons)) {
  for (const [tone, colour] of Object.entries({ white, ink })) {
    // The colour is written into the file, since an SVG that is loaded as a picture takes none
    // from the page around it.
    write(`img/${name}-${tone}.svg`, drawing(24, drawn[icon].body.replaceAll('currentColor', colour)))
  }
}

/**
 * Each design comes once with two and once with three values, so six designs make twelve frames.
 */
const sets = ['two', 'three'].flatMap((set) => designs.map((_, index) => [set, index]))
for (const [set, index] of sets) write(`${set}-data/frame-${index}.json`, json(template(index, set)))

/** Runs in a page: the frame as the app draws it, over a photo, in the size of a button on a sharp screen. */
async function drawThumbnail([filledIn, photo]) {
  // Playwright sends this function to the page as text. It can use nothing from the rest of the
  // script, and the server resolves these paths.
  const { prepareFrame } = await import('/app/ui/photo-edit/drawFrame.ts')
  const { createFrame } = await import('/app/domain/usecase/photo-edit/frames.ts')
  const values = {
    distance: { value: '8.4', unit: 'km' },
    time: { value: '0:43:17', unit: '' },
    other: { value: '5:08', unit: '/km', icon: 'pace' },
  }
  const open = (size) => Object.assign(document.createElement('canvas'), { width: size, height: size })
  const [frame, whole, small] = [open(1080), open(1080), open(168)]
  const draw = await prepareFrame(frame.getContext('2d'), createFrame(filledIn, values, 'en'))
  draw()
  const ground = await createImageBitmap(await (await fetch(photo)).blob())
  const context = whole.getContext('2d')
  // The photo goes first, so that the frame lies on top.
  for (const layer of [ground, frame]) context.drawImage(layer, 0, 0)
  const reduced = await createImageBitmap(whole, { resizeWidth: 168, resizeHeight: 168, resizeQuality: 'high' })
  small.getContext('2d').drawImage(reduced, 0, 0)
  // Only a value that can be serialised gets back to Node, so the picture travels as Base64,
  // without the "data:" prefix before the comma.
  return small.toDataURL('image/jpeg', 0.85).split(',')[1]
}

const { address, stop } = await serveApp()
const browser = await chromium.launch({ executablePath: findBrowser() })
const page = await browser.newPage()
// Any file of the server will do: it gives the page the origin against which the imports and the
// photo are resolved, without starting the app.
await page.goto(`${address}/package.json`)
for (const [set, index] of sets) {
  const thumbnail = await page.evaluate(drawThumbnail, [template(index, set), '/sandbox/phone/photos/square.jpg'])
  write(`img/${set}-${index}.jpg`, Buffer.from(thumbnail, 'base64'))
}
await browser.close()
await stop()
console.log(`${sets.length} frames stand in ${folder}/.`)
process.exit()
