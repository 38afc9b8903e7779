import { GraphPattern, type HorizontalGraphData } from '@/domain/usecase/shared/graph/HorizontalGraphData'

/** Per cent below which a part would be all round corners. */
const OMIT_WIDTH = 1

/** Takes parts that are too small out of the data itself. */
export function filterGraphData({ graphPattern, subjectValue }: HorizontalGraphData): void {
  const isSplit = graphPattern === GraphPattern.LEFT_RIGHT || graphPattern === GraphPattern.LEFT_CENTER_RIGHT
  if (!isSplit || !Array.isArray(subjectValue)) return
  subjectValue.forEach((value, index) => {
    if (value < OMIT_WIDTH) subjectValue[index] = 0
  })
}

/** The parts from the left; a single bar takes the first value alone. */
export function partsOf({ graphPattern, subjectValue }: HorizontalGraphData): readonly number[] {
  const values = Array.isArray(subjectValue) ? subjectValue : [subjectValue]
  return graphPattern === GraphPattern.SINGLE ? values.slice(0, 1) : values
}

export const sumSubjectValue = (data: HorizontalGraphData): number =>
  partsOf(data).reduce((sum, value) => sum + value, 0)
