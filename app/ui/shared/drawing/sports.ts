/*
 * Gives each workout event its look: an icon component, a colour tone and the name of a picture
 * file. The looks are built once, when the module loads, and a sport shares one object with its
 * `MULTI_` variant, so a change to a look shows in both. The table is typed over all of
 * `WorkoutEvent`, so an event without an entry fails to compile. Only values outside that type,
 * met at run time, reach the fallback.
 */
import type { Component } from 'vue'
import Bike from '~icons/own/bike'
import IndoorBike from '~icons/own/indoor-bike'
import IndoorRun from '~icons/own/indoor-run'
import OpenWater from '~icons/own/open-water'
import Other from '~icons/own/other-sport'
import Run from '~icons/own/run'
import Ski from '~icons/own/ski'
import TrailRun from '~icons/own/trail-run'
import Unknown from '~icons/tabler/activity'
import Multisport from '~icons/tabler/chevrons-right'
import Swim from '~icons/tabler/swimming'
import Transition from '~icons/tabler/transfer'
import Treadmill from '~icons/tabler/treadmill'
import Trekking from '~icons/tabler/trekking'
import Walk from '~icons/tabler/walk'
import { WorkoutEvent } from '@/domain/entity/workout/workoutDefine'

/** Colours are shared by what is alike; the names are those of the classes `tone-…` and of the gauges' tones. */
export type SportTone = 'run' | 'bike' | 'swim' | 'other' | 'plain'

interface SportLook {
  readonly icon: Component
  readonly tone: SportTone
  /** The file in resource/img/event/small/ for what can't show the icon itself, such as a map. */
  readonly picture: string
}

/**
 * The arguments go from what is shared to what is special: `look('run', Walk, 'walk')` gives
 * walking its own icon and picture, but the colour of running.
 */
const look = (tone: SportTone, icon: Component, picture: string): SportLook => ({ icon, tone, picture })
const run = look('run', Run, 'run')
const walk = look('run', Walk, 'walk')
const trekking = look('run', Trekking, 'trekking')
const trailRun = look('run', TrailRun, 'trailrun')
const treadmill = look('run', Treadmill, 'treadmill')
const indoorRun = look('run', IndoorRun, 'indoorrun')
const bike = look('bike', Bike, 'bike')
const indoorBike = look('bike', IndoorBike, 'indoorbike')
const swim = look('swim', Swim, 'poolswim')
const openWater = look('swim', OpenWater, 'openwaterswim')
const ski = look('other', Ski, 'ski')
/**
 * This one and `other2` have the same icon and tone; only the picture tells them apart.
 */
const other = look('other', Other, 'others1')
const other2 = look('other', Other, 'others2')
const transition = look('plain', Transition, 'transition')

/**
 * `UN_DEFINE` has to stay, as `sportLook` falls back to it. Its picture is that of `OTHER1`,
 * though icon and tone differ, so the two look alike where only the picture is shown.
 */
const looks: Readonly<Record<WorkoutEvent, SportLook>> = {
  [WorkoutEvent.UN_DEFINE]: look('plain', Unknown, 'others1'),
  [WorkoutEvent.RUN]: run,
  [WorkoutEvent.WALK]: walk,
  [WorkoutEvent.BIKE]: bike,
  [WorkoutEvent.SKI]: ski,
  [WorkoutEvent.TREKKING]: trekking,
  [WorkoutEvent.TRAILRUN]: trailRun,
  [WorkoutEvent.OTHER1]: other,
  [WorkoutEvent.OTHER2]: other2,
  [WorkoutEvent.TREADMILL]: treadmill,
  [WorkoutEvent.POOL_SWIM]: swim,
  [WorkoutEvent.OPEN_WATER_SWIM]: openWater,
  [WorkoutEvent.TRANSITION]: transition,
  [WorkoutEvent.INDOOR_RUN]: indoorRun,
  [WorkoutEvent.INDOOR_BIKE]: indoorBike,
  [WorkoutEvent.MULTI_SPORTS]: look('other', Multisport, 'triathlon'),
  [WorkoutEvent.MULTI_TRANSITION]: transition,
  [WorkoutEvent.MULTI_RUN]: run,
  [WorkoutEvent.MULTI_WALK]: walk,
  [WorkoutEvent.MULTI_BIKE]: bike,
  [WorkoutEvent.MULTI_SKI]: ski,
  [WorkoutEvent.MULTI_TREKKING]: trekking,
  [WorkoutEvent.MULTI_TRAILRUN]: trailRun,
  [WorkoutEvent.MULTI_OTHER1]: other,
  [WorkoutEvent.MULTI_OTHER2]: other2,
  [WorkoutEvent.MULTI_TREAMILL]: treadmill,
  [WorkoutEvent.MULTI_POOL_SWIM]: swim,
  [WorkoutEvent.MULTI_OPEN_WATER_SWIM]: openWater,
  [WorkoutEvent.MULTI_INDOOR_RUN]: indoorRun,
  [WorkoutEvent.MULTI_INDOOR_BIKE]: indoorBike,
}

/** Sign and colour of a sport; one that a newer watch may bring gets those of an unknown one. */
export const sportLook = (event: WorkoutEvent): SportLook => looks[event] ?? looks[WorkoutEvent.UN_DEFINE]
