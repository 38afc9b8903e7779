export class PersonalRecordSearchCondition {
  limit?: number | null
  offset?: number | null
  /** 1 as the list of medals shows them, 2 as the dashboard does. */
  orderType?: number | null
}
