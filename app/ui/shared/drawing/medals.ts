import type { Component } from 'vue'
import Month from '~icons/tabler/calendar-month'
import Week from '~icons/tabler/calendar-week'
import Distance from '~icons/tabler/route'
import Star from '~icons/tabler/star'
import Time from '~icons/tabler/stopwatch'
import type { SportTone } from './sports'

const tones: Readonly<Record<string, SportTone>> = {
  RUN: 'run',
  WALK: 'run',
  BIKE: 'bike',
  POOLSWIM: 'swim',
  OWS: 'swim',
  TRIATHLON: 'other',
}
/** By the digits that end a kind; they mean the same in every sport but one. */
const signs: Readonly<Record<string, Component | string>> = {
  '0010': Distance,
  '0020': Week,
  '0030': Month,
  '0040': Time,
  '0070': '21',
  '0080': '42',
  TRIATHLON0010: Time,
}

/** Colour of a medal and what stands on it: an icon, or the length of a race. Without a kind it is any medal. */
export const medalLook = (kind = '') => ({
  tone: tones[kind.slice(0, -4)],
  sign: signs[kind] ?? signs[kind.slice(-4)] ?? Star,
})
