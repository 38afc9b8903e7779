import type { SearchOrderDefine } from './SearchOrderDefine'

/** Which part of a list is wanted. What is absent or null isn't asked for; that holds for all conditions. */
export class SearchCondition {
  /** Days are "YYYY-MM-DD"; both belong to the range. */
  from?: string | null
  to?: string | null
  limit?: number | null
  offset?: number | null
  order?: SearchOrderDefine | null
}
