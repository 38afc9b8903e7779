export enum GA_ERROR_CODE {
  NOT_INITIALIZED = 0,
  LOADING_ERROR = 1,
  CREATING_ERROR = 2,
  SETTING_UP_ERROR = 3,
  SENDING_ERROR = 4,
}

/** Why a hit did not go out. */
export class ErrorDetail {
  constructor(
    readonly errorCode: GA_ERROR_CODE,
    readonly reason?: unknown,
  ) {}
}

/** Whatever goes wrong in a step fails it with its code. */
export async function step<Result>(code: GA_ERROR_CODE, act: () => Result | Promise<Result>): Promise<Result> {
  try {
    return await act()
  } catch (reason) {
    throw new ErrorDetail(code, reason)
  }
}
