/** Nothing to choose by so far: the phone's database takes an empty one. */
export class NotificationSearchCondition {}
