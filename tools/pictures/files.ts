/*
 * Renders Vue components to SVG text on the server side, so that drawings of the app also exist as
 * files. Tables of name, component and props say what is drawn; `pictureFiles` puts a folder
 * before each name, and `draw` turns the component into markup that stands alone. The theme is
 * read while the module loads, by a path relative to the working folder, so the process must
 * already be in the project's folder by then.
 */
import { readFileSync } from 'node:fs'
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
import MapMark from '@/ui/shared/drawing/MapMark.vue'
import MapPin from '@/ui/shared/drawing/MapPin.vue'
import ButtonPicture from '@/ui/shared/drawing/picture/ButtonPicture.vue'
import GoalPicture from '@/ui/shared/drawing/picture/GoalPicture.vue'
import GuidancePicture from '@/ui/shared/drawing/picture/GuidancePicture.vue'
import IntroDays from '@/ui/shared/drawing/picture/IntroDays.vue'
import IntroGoals from '@/ui/shared/drawing/picture/IntroGoals.vue'
import IntroNights from '@/ui/shared/drawing/picture/IntroNights.vue'
import IntroWorkouts from '@/ui/shared/drawing/picture/IntroWorkouts.vue'
import NoWatchPicture from '@/ui/shared/drawing/picture/NoWatchPicture.vue'
import PairingPicture from '@/ui/shared/drawing/picture/PairingPicture.vue'
import PinPicture from '@/ui/shared/drawing/picture/PinPicture.vue'
import SupportPicture from '@/ui/shared/drawing/picture/SupportPicture.vue'
import SmallDial from '@/ui/shared/drawing/SmallDial.vue'
import { sportLook } from '@/ui/shared/drawing/sports'
import { watchLook } from '@/ui/shared/drawing/watch/watchLooks'

const theme = readFileSync('app/ui/shared/theme.css', 'utf8')
/** As first defined; later come the tints of single screens. */
const tokens = new Map(
  [...theme.matchAll(/(--[\w-]+): ([^;]+);/g)].toReversed().map(([, name, value]) => [name, value]),
)

/**
 * A file has no page around it to supply styles. So the comments from rendering go, the first svg
 * tag that begins with a single class gets a namespace and a font in its place, and `var(--o-ink)`
 * becomes the theme's value for `--o-ink`. A value is put in as it stands: a var() inside it isn't
 * looked up again.
 */
async function draw(picture: Component, props: Props): Promise<string> {
  const markup = await renderToString(createSSRApp(() => h(picture, props)))
  return markup
    .replaceAll(/<!--.*?-->/g, '')
    .replace(/<svg class="[\w-]+"/, '<svg xmlns="http://www.w3.org/2000/svg" font-family="system-ui, sans-serif"')
    .replaceAll(/var\((--[\w-]+)\)/g, (_, name: string) => tokens.get(name)!)
}

type Props = Readonly<Record<string, unknown>>
/**
 * The name has neither folder nor ending; entries without props are drawn with none.
 */
type Picture = readonly [file: string, picture: Component, props?: Props]

const pictures: readonly Picture[] = [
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
]

/** What is done to pair a watch, each with the button for it; a watch with fewer buttons has another. */
const presses = {
  hold: { buttons: ['lowerRight', 'right'], seconds: 2 },
  choose: { buttons: ['lowerRight', 'right'] },
  next: { buttons: ['upperRight', 'left'] },
  menu: { buttons: ['upperRight'] },
} as const
/**
 * The presses for each way of pairing, in their order. The keys must match the values that
 * `pairing` takes in the watch models, since `buttons` looks them up here.
 */
const ways = {
  settings: ['hold', 'next', 'choose'],
  hold: ['hold'],
  menu: ['menu', 'choose'],
  menuThenHold: ['hold'],
} as const
/**
 * A model without `pairing` gets no pictures. One with `settings` gets three for each of its
 * names, which begin with button-hold-, button-next- and button-choose-.
 */
const buttons = watchModels.flatMap(({ names, pairing }) =>
  names.flatMap(({ name }) => (pairing ? ways[pairing].map((press) => buttonOf(name, press)) : [])),
)

/**
 * Takes the first possible button that the watch has: for `next` that is upperRight, or left where
 * upperRight is lacking. What else the press holds, such as the two seconds of `hold`, goes on to
 * the component as props.
 */
function buttonOf(model: string, press: keyof typeof presses): Picture {
  const { buttons: possible, ...more } = presses[press]
  const button = possible.find((one) => watchLook(model).buttons.includes(one))
  return [`button-${press}-${model}`, ButtonPicture, { model, button, ...more }]
}

// On a map they are pictures too: a canvas takes nothing else.
const [start, goal, gray, lap] = ['var(--o-accent)', 'var(--o-ink)', '#8b9b9d', 'var(--s-run-ink)']
/**
 * These names follow `i_map_`, so 'start' becomes resource/img/mapIcon/common/i_map_start.svg.
 * Fills written as var() are resolved in `draw` like those of the components.
 */
const marks: readonly Picture[] = [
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
]

/** They run along a route. */
const markers = `RUN TRAILRUN TREKKING WALK BIKE SKI TREADMILL OTHER1 OTHER2 POOL_SWIM OPEN_WATER_SWIM TRANSITION
  MULTI_SPORTS INDOOR_RUN INDOOR_BIKE`
  .split(/\s+/)
  .map((sport): Picture => {
    const { icon, tone, picture } = sportLook(WorkoutEvent[sport as keyof typeof WorkoutEvent])
    // A plain sport shares the colour of the goal; a tone such as 'run' gives `var(--s-run-ink)`,
    // which the theme must define.
    const fill = tone === 'plain' ? goal : `var(--s-${tone}-ink)`
    return [picture, MapMark, { width: 26, height: 26, fill, icon }]
  })

/**
 * Help pages stand outside the app and can't use its components, and neither can maps; so their pictures are files, each
 * with its text.
 */
export async function pictureFiles(): Promise<[file: string, text: string][]> {
  // A key stands directly before the picture's name, so it may hold the beginning of the file name
  // as well as the folder.
  const folders: Record<string, readonly Picture[]> = {
    'drawing/': [...pictures, ...buttons],
    'mapIcon/common/i_map_': marks,
    'event/small/': markers,
  }
  const all = Object.entries(folders).flatMap(([beginning, ones]) =>
    ones.map(async ([name, picture, props = {}]): Promise<[string, string]> => [
      `resource/img/${beginning}${name}.svg`,
      await draw(picture, props),
    ]),
  )
  // The drawings run side by side, yet the result keeps the order of the tables. If one fails, the
  // whole call fails and no list is returned.
  return Promise.all(all)
}
