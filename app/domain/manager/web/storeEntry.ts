import { WebComponentName } from '@/domain/entity/error/WebComponentName'
import { WebErrorCode } from '@/domain/entity/error/WebErrorCode'
import { WebManagerError } from '@/domain/entity/error/WebManagerError'
import { request } from '@/gateway/ask'
import type { SearchCondition } from '@/gateway/web/SearchCondition'
import type { Operation as WebOperation } from '@/gateway/web/WebComponentFrame'
import type { User } from './WebManagerAccess'

/** How the web takes entries of one kind. */
export interface Shelf<Entry> {
  readonly name: 'SLEEPS' | 'MEALS' | 'BODY_FATS' | 'BODY_WEIGHTS'
  readonly register: WebOperation<[entry: Entry], Entry>
  readonly update: WebOperation<[entry: Entry], Entry>
  readonly list: WebOperation<[condition: SearchCondition], Entry[]>
  /** What an update fails with when there is nothing to update. */
  readonly missing: WebErrorCode
}

/** Finds what the web has in an entry's place. */
export interface Search<Entry> {
  readonly condition: SearchCondition
  readonly choose: (listed: Entry[]) => Entry | undefined
}

/**
 * Stores an entry whether or not the web has it already. What the phone believes decides what is tried first; when that
 * was wrong, the other way is tried once. The entry itself gets the id under which the web has it.
 */
export async function storeEntry<Entry extends { id?: string | null }>(
  user: User,
  entry: Entry,
  isKnown: boolean,
  { name, missing, ...shelf }: Shelf<Entry>,
  { condition, choose }: Search<Entry>,
): Promise<Entry> {
  const register = () => request(WebComponentName[`POST_${name}`], shelf.register, ...user, entry)
  // Its tag would keep what another phone has changed from being corrected here.
  const update = () => request(WebComponentName[`PUT_${name}`], shelf.update, ...user, { ...entry, etag: null })
  const updateListed = async () => {
    const listed = choose(await request(WebComponentName[`GET_${name}`], shelf.list, ...user, condition))
    if (listed) entry.id = listed.id
    return update()
  }
  return isKnown
    ? update().catch(onlyFor(missing, register))
    : register().catch(onlyFor(WebErrorCode[`POST_${name}_RESOURCE_DUPLICATED`], updateListed))
}

const onlyFor =
  <Result>(code: WebErrorCode, act: () => Promise<Result>) =>
  (error: unknown): Promise<Result> => {
    if (error instanceof WebManagerError && error.errorCode === code) return act()
    throw error
  }
