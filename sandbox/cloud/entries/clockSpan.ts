import type { Clock } from '@sandbox/watch/codec/records'

/** Start and end as the wearer saw them on the clock, without an offset. */
export const clockSpan = ({ startDateTime, endDateTime }: Clock) => ({
  start_date: startDateTime.slice(0, 10),
  start_time: startDateTime.slice(11, 19),
  end_date: endDateTime.slice(0, 10),
  end_time: endDateTime.slice(11, 19),
})
