import { translate } from '@/base/translation'
import { SwimStyle, SwimStyleDecision } from '@/domain/entity/workout/workoutDefine'

interface Swum {
  readonly swimStyle?: SwimStyle | null
  readonly swimStyleDecision?: SwimStyleDecision | null
}

/** None while neither the watch nor the swimmer has decided. */
export const getStyle = ({ swimStyle, swimStyleDecision }: Swum): SwimStyle | null =>
  swimStyleDecision ? (swimStyle ?? null) : null

const { CRAWL, BREAST, BACK, BUTTERFLY, MIXTURE } = SwimStyle
const styles: readonly unknown[] = [CRAWL, BREAST, BACK, BUTTERFLY, MIXTURE]

export function convertSwimStyleData(style: SwimStyle | null | undefined): string {
  if (style === SwimStyle.REST) return '-'
  const place = styles.indexOf(style)
  // The last one is for a style that nobody knows.
  return translate(`STR_WORKOUT_DETAIL-426${place < 0 ? styles.length : place}`)
}
