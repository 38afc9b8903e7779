/**
 * Numbers a list's two directions; ascending is 0, hence falsy.
 */
export enum SearchOrderDefine {
  ASC = 0,
  DESC = 1,
}
