import type { SearchCondition } from '@/gateway/web/SearchCondition'

/** A list of the web may hold fewer records than the answer did. */
export type Page<Item> = Item[] & { readonly received?: number }
/** What is wanted of a list, and how many records make a page. */
export type Wanted = Pick<SearchCondition, 'from' | 'to' | 'order'> & { readonly limit: number }

/** All of a list that the web hands out in pages, or nothing when one of them fails. */
export async function allPages<Item>(
  wanted: Wanted,
  ask: (condition: SearchCondition) => Promise<Page<Item>>,
): Promise<Item[]> {
  const items: Item[] = []
  for (let offset = 0; ; offset += wanted.limit) {
    const page = await ask({ ...wanted, offset })
    items.push(...page)
    if ((page.received ?? page.length) < wanted.limit) return items
  }
}
