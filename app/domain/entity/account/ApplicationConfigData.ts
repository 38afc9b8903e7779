/*
 * Holds the user's settings as plain fields, and beside them a fixed table that turns a time zone
 * into minutes. The two meet only through the caller, who passes a zone to `getTimeZoneOffset`;
 * the method reads no field and needs no instance. As the table is typed by `Timezone`, a zone
 * added there won't compile until it has a line here.
 */
import {
  Timezone,
  type LanguageCode,
  type PressureId,
  type TemperatureId,
  type WeekdayId,
} from '@/domain/entity/constant/settings'

/** Minutes east of Greenwich, in summer as in winter. */
const offsets: Readonly<Record<Timezone, number>> = {
  [Timezone.ETC_GMT]: -720,
  [Timezone.PACIFIC_MIDWAY]: -660,
  [Timezone.PACIFIC_HONOLULU]: -600,
  [Timezone.PACIFIC_MARQUESAS]: -570,
  [Timezone.AMERICA_JUNEAU]: -540,
  [Timezone.AMERICA_VANCOUVER]: -480,
  [Timezone.AMERICA_LOS_ANGELES]: -480,
  [Timezone.AMERICA_EDMONTON]: -420,
  [Timezone.AMERICA_DENVER]: -420,
  [Timezone.AMERICA_REGINA]: -360,
  [Timezone.AMERICA_CHICAGO]: -360,
  [Timezone.AMERICA_MONTREAL]: -300,
  [Timezone.AMERICA_NEW_YORK]: -300,
  [Timezone.AMERICA_CARACAS]: -240,
  [Timezone.AMERICA_SANTIAGO]: -240,
  [Timezone.AMERICA_HALIFAX]: -240,
  [Timezone.AMERICA_ST_JOHNS]: -210,
  [Timezone.AMERICA_SAO_PAULO]: -180,
  [Timezone.ATLANTIC_SOUTH_GEORGIA]: -120,
  [Timezone.ATLANTIC_AZORES]: -60,
  [Timezone.EUROPE_LONDON]: 0,
  [Timezone.EUROPE_PARIS]: 60,
  [Timezone.EUROPE_BERLIN]: 60,
  [Timezone.AFRICA_CAIRO]: 120,
  [Timezone.EUROPE_MOSCOW]: 180,
  [Timezone.ASIA_TEHRAN]: 210,
  [Timezone.ASIA_DUBAI]: 240,
  [Timezone.ASIA_KABUL]: 270,
  [Timezone.ASIA_KARACHI]: 300,
  [Timezone.ASIA_KOLKATA]: 330,
  [Timezone.ASIA_KATHMANDU]: 345,
  [Timezone.ASIA_DHAKA]: 360,
  [Timezone.ASIA_RANGOON]: 390,
  [Timezone.ASIA_BANGKOK]: 420,
  [Timezone.ASIA_TAIPEI]: 480,
  [Timezone.ASIA_TOKYO]: 540,
  [Timezone.AUSTRALIA_ADELAIDE]: 570,
  [Timezone.AUSTRALIA_SYDNEY]: 600,
  [Timezone.PACIFIC_GUAM]: 600,
  [Timezone.AUSTRALIA_LORD_HOWE]: 630,
  [Timezone.PACIFIC_NOUMEA]: 660,
  [Timezone.PACIFIC_NORFOLK]: 690,
  [Timezone.PACIFIC_AUCKLAND]: 720,
  [Timezone.PACIFIC_CHATHAM]: 765,
  [Timezone.PACIFIC_TONGATAPU]: 780,
  [Timezone.PACIFIC_KIRITIMATI]: 840,
}

/** The settings that the web keeps for the user. */
export class ApplicationConfigData {
  /**
   * Each field may be missing or null, so a reader has to bring a default.
   */
  language?: LanguageCode | null
  /** The first day of the week. */
  weekdayId?: WeekdayId | null
  timeZone?: Timezone | null
  temperatureId?: TemperatureId | null
  pressureId?: PressureId | null
  etag?: string | null

  /** Zero for a zone that is not on offer. */
  static getTimeZoneOffset(this: void, timeZone: string | null | undefined): number {
    // Null, undefined and an empty name stop at the first check. `hasOwn` looks at the table's own
    // keys only, so a name like 'toString' gives 0 and not an inherited function. ASIA_KOLKATA
    // gives 330, which is 5 × 60 + 30. A result of 0 can also mean EUROPE_LONDON, so it doesn't
    // tell whether the zone was found.
    return timeZone && Object.hasOwn(offsets, timeZone) ? offsets[timeZone as Timezone] : 0
  }
}
