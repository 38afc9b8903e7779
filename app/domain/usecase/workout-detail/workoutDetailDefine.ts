/** What somebody can choose on the screen, and where it leads. */
export enum VIEW {
  BACK = 'back',
  EDIT = 'edit',
  SNS = 'sns',
  DELETE = 'delete',
  MEMO = 'memo',
  DETAIL = 'detail',
  MULTI_SPORTS = 'multi-sports',
  PHOTO = 'photo',
}

/** A whole multisport session, or one workout, which may be a leg. Their ids are numbered apart. */
export enum EVENT_CATEGORY {
  MULTI_SPORTS_ALL = 1,
  OTHER = 2,
}

/** What has disturbed the heart rate during a workout. */
export enum HEART_RATE_STATUS_ALL {
  OK = 0,
  COLD = 1,
  BAD_FITTING = 2,
  COLD_AND_BAD_FITTING = 3,
}
