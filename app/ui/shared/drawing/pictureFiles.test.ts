/*
 * Renders the app's drawings to SVG text and compares each with a file under resource/img. The
 * tables cover help pictures, the watch buttons pressed while pairing, marks on maps and the
 * markers of sports. Their rows all go through fileOf, which makes the markup fit to stand alone.
 * Some file names are built from model names, presses or a sport's picture, so a change to those
 * data also changes which files are compared.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { createSSRApp, h, type Component } from 'vue'
import { renderToString } from 'vue/server-renderer'
import Footprints from '~icons/own/footprints'
import Adjustments from '~icons/tabler/adjustments-horizontal'
import Flame from '~icons/tabler/flame'
import Heart from '~icons/tabler/heartbeat'
import Refresh from '~icons/tabler/refresh'
import Satellite from '~icons/tabler/satellite'
import Legs from '~icons/tabler/transfer'
import { watchModels } from '@/domain/entity/device/models'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'
import MapMark from './MapMark.vue'
import MapPin from './MapPin.vue'
import ButtonPicture from './picture/ButtonPicture.vue'
import GoalPicture from './picture/GoalPicture.vue'
import GuidancePicture from './picture/GuidancePicture.vue'
import IntroDays from './picture/IntroDays.vue'
import IntroGoals from './picture/IntroGoals.vue'
import IntroNights from './picture/IntroNights.vue'
import IntroWorkouts from './picture/IntroWorkouts.vue'
import NoWatchPicture from './picture/NoWatchPicture.vue'
import PairingPicture from './picture/PairingPicture.vue'
import PinPicture from './picture/PinPicture.vue'
import SupportPicture from './picture/SupportPicture.vue'
import SmallDial from './SmallDial.vue'
import { sportLook } from './sports'
import { watchLook } from './watch/watchLooks'

/**
 * Read as text to find the values of the theme's variables. A Map keeps the last entry for a key,
 * so the matches go in reversed to let the first definition win.
 */
const theme = readFileSync(new URL('../theme.css', import.meta.url), 'utf8')
/** As first defined; later come the tints of single screens. */
const tokens = new Map(
  [...theme.matchAll(/(--[\w-]+): ([^;]+);/g)].toReversed().map(([, name, value]) => [name, value]),
)

/**
 * Turns a component into a file's content. Vue's comment markers go, and the first svg tag gets
 * the namespace that a file needs to be shown as a picture; this works only while class is that
 * tag's first attribute. Variables become their values, as a file has no theme to look them up in.
 * Values put in aren't searched again, so a token used in a picture must hold a plain value, and a
 * name that the theme lacks would be written as undefined.
 */
async function fileOf(picture: Component, props: Record<string, unknown>): Promise<string> {
  const markup = await renderToString(createSSRApp(() => h(picture, props)))
  return markup
    .replaceAll(/<!--.*?-->/g, '')
    .replace(/<svg class="[\w-]+"/, '<svg xmlns="http://www.w3.org/2000/svg" font-family="system-ui, sans-serif"')
    .replaceAll(/var\((--[\w-]+)\)/g, (_, name: string) => tokens.get(name)!)
}

// Help pages stand outside the app and can't use its components, so their pictures are files. A picture that changed,
// or a new line here, is written by `npx vitest run pictureFiles --update`.
test.each<[file: string, picture: Component, props?: Record<string, unknown>]>([
  ['intro-workouts', IntroWorkouts],
  ['intro-days', IntroDays],
  ['intro-nights', IntroNights],
  ['intro-goals', IntroGoals],
  ['guidance-fetching', GuidancePicture, { about: 'fetching' }],
  ['guidance-graphs', GuidancePicture, { about: 'graphs' }],
  ['guidance-goals', GuidancePicture, { about: 'goals' }],
  ['guidance-settings', GuidancePicture, { about: 'settings' }],
  ['pairing', PairingPicture],
  ['goal-steps', GoalPicture, { icon: Footprints, measure: 'steps' }],
  ['goal-exercise', GoalPicture, { icon: Heart, measure: 'heart' }],
  ['goal-calories', GoalPicture, { icon: Flame, measure: 'calories' }],
  ['no-watch', NoWatchPicture],
  ['dial-fetching', SmallDial, { icon: Refresh }],
  ['dial-settings', SmallDial, { icon: Adjustments }],
  ['dial-satellites', SmallDial, { icon: Satellite }],
  ['pin', PinPicture],
  ['support-watch', SupportPicture, { about: 'watch' }],
  ['support-other-phone', SupportPicture, { about: 'otherPhone' }],
  ['support-radio', SupportPicture, { about: 'radio' }],
])('%s is drawn as in the app', async (file, picture, props = {}) => {
  // The comparison is asynchronous, so without the outer await the test could end before it. The
  // path counts from this test's folder.
  await expect(await fileOf(picture, props)).toMatchFileSnapshot(`../../../../resource/img/drawing/${file}.svg`)
})

/** What is done to pair a watch, each with the button for it; a watch with fewer buttons has another. */
const presses = {
  hold: { buttons: ['lowerRight', 'right'], seconds: 2 },
  choose: { buttons: ['lowerRight', 'right'] },
  next: { buttons: ['upperRight', 'left'] },
  menu: { buttons: ['upperRight'] },
} as const
/**
 * One picture for each press listed: a model paired by way of settings gets three, for hold, next
 * and choose.
 */
const ways = {
  settings: ['hold', 'next', 'choose'],
  hold: ['hold'],
  menu: ['menu', 'choose'],
  menuThenHold: ['hold'],
} as const
/**
 * One row for each pair of name and press. Names in the same entry of watchModels share its
 * pairing, and an entry without one gives no rows.
 */
const pressed = watchModels.flatMap(({ names, pairing }) =>
  names.flatMap(({ name }) => (pairing ? ways[pairing].map((press) => [name, press] as const) : [])),
)
test.each(pressed)('%s shows which button is the one to %s', async (model, press) => {
  // What is left, such as the seconds of hold, goes to the picture as props.
  const { buttons, ...more } = presses[press]
  // The first button that the watch has is taken, so the order in presses counts: lowerRight comes
  // before right.
  const button = buttons.find((one) => watchLook(model).buttons.includes(one))
  const path = `../../../../resource/img/drawing/button-${press}-${model}.svg`
  await expect(await fileOf(ButtonPicture, { model, button, ...more })).toMatchFileSnapshot(path)
})

// On a map they are pictures too: a canvas takes nothing else.
const [start, goal, gray, lap] = ['var(--o-accent)', 'var(--o-ink)', '#8b9b9d', 'var(--s-run-ink)']
// Fills are variables of the theme or plain colours; fileOf replaces the former and leaves the
// latter as they are.
test.each<[file: string, picture: Component, props: Record<string, unknown>]>([
  ['start', MapPin, { text: 'S', fill: start }],
  ['start_gray', MapPin, { text: 'S', fill: gray }],
  ['goal', MapPin, { text: 'G', fill: goal }],
  ['goal_gray', MapPin, { text: 'G', fill: gray }],
  ['point', MapPin, { fill: '#ff4500' }],
  ['mini_start', MapMark, { width: 12, height: 12, fill: start }],
  ['mini_goal', MapMark, { width: 12, height: 12, fill: goal }],
  ['switchPint', MapMark, { width: 18, fill: goal, icon: Legs }],
  ['switchPint_gray', MapMark, { width: 18, fill: gray, icon: Legs }],
  ['lapPint', MapMark, { width: 12, height: 12, fill: '#fff', ring: lap }],
  ['large_lapPint', MapMark, { width: 18, fill: '#fff', ring: lap }],
  ['large_wide_lapPint', MapMark, { width: 22, fill: '#fff', ring: lap }],
])('the mark %s of maps is drawn as in the app', async (file, picture, props) => {
  // The names in the table are part of the path, so a new spelling there means another file.
  const path = `../../../../resource/img/mapIcon/common/i_map_${file}.svg`
  await expect(await fileOf(picture, props)).toMatchFileSnapshot(path)
})

/**
 * Split at runs of white space, because the text holds a line break and an indent. The cast keeps
 * the type check from noticing a misspelt name.
 */
const sports = `RUN TRAILRUN TREKKING WALK BIKE SKI TREADMILL OTHER1 OTHER2 POOL_SWIM OPEN_WATER_SWIM TRANSITION
  MULTI_SPORTS INDOOR_RUN INDOOR_BIKE`.split(/\s+/) as (keyof typeof WorkoutEvent)[]
test.each(sports)('the marker of %s that runs along a route is drawn as in the app', async (sport) => {
  // Sports with the same picture name are compared with one file, so they have to be drawn alike.
  const { icon, tone, picture } = sportLook(WorkoutEvent[sport])
  // A plain sport takes the colour of the goal mark; a tone of run gives var(--s-run-ink), which
  // fileOf then resolves.
  const fill = tone === 'plain' ? goal : `var(--s-${tone}-ink)`
  const path = `../../../../resource/img/event/small/${picture}.svg`
  await expect(await fileOf(MapMark, { width: 26, height: 26, fill, icon })).toMatchFileSnapshot(path)
})
