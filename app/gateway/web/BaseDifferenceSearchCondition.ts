import type { SearchOrderDefine } from './SearchOrderDefine'

/** The days of which changes are wanted. */
export class BaseDifferenceSearchCondition {
  from?: string | null
  to?: string | null
  /** Of activities only. */
  order?: SearchOrderDefine | null
}
