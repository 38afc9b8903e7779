import { MediaComponentServiceError, MediaError } from '@/domain/entity/error/MediaComponentServiceError'
import type { ApplicationSettingCallServiceImplement } from '@/domain/usecase/settings/ApplicationSettingCallServiceImplement'
import type { SocialSharingUseCaseServiceImplement } from '@/domain/usecase/sns/SocialSharingUseCaseServiceImplement'
import type { EVENT_CATEGORY } from '@/domain/usecase/workout-detail/workoutDetailDefine'
import type { WorkoutDetailUseCaseServiceImplement } from '@/domain/usecase/workout-detail/WorkoutDetailUseCaseServiceImplement'
import type { Filters } from '@/filter/Filters'
import { systemOf } from '@/filter/measure'
import type { MediaComponentServiceImplement } from '@/gateway/media/MediaComponentServiceImplement'
import { createFrames, type Frame } from './frames'
import { workoutValues } from './workoutValues'

declare module '@/base/registry' {
  interface Services {
    photoEditUseCaseService: PhotoEditUseCaseServiceImplement
  }
}

/** Enough for a frame that shows little more than half of the photo. */
const MAX_PHOTO_SIZE = 1920

/** From a workout and a photo to a picture for others. Rejects with a `MediaComponentServiceError`. */
export class PhotoEditUseCaseServiceImplement {
  static readonly inject = [
    'WorkoutDetailUseCaseService',
    'mediaComponentService',
    'socialsharing',
    'ApplicationSettingCallService',
    'filters',
  ] as const

  constructor(
    private readonly workouts: Pick<
      WorkoutDetailUseCaseServiceImplement,
      'getWorkoutInformationData' | 'getWorkoutDetailInfo'
    >,
    private readonly media: MediaComponentServiceImplement,
    private readonly sharing: Pick<SocialSharingUseCaseServiceImplement, 'share'>,
    private readonly settings: Pick<ApplicationSettingCallServiceImplement, 'getLanguage' | 'getUnitSystem'>,
    private readonly filters: Filters,
  ) {}

  /** With what the workout of the detail has to say. */
  async createFrames(category: EVENT_CATEGORY): Promise<Frame[]> {
    const [workout, detail] = await Promise.all([
      this.workouts.getWorkoutInformationData(category),
      this.workouts.getWorkoutDetailInfo(),
    ])
    const values = workoutValues(workout, detail, this.filters, systemOf(this.settings))
    return createFrames(values, this.settings.getLanguage()).catch((reason) => {
      console.error('There are no frames', reason)
      throw new MediaComponentServiceError(MediaError.READ_SYSTEM_ERROR)
    })
  }

  /** The address of a photo that the user chooses, however long that takes. */
  async requestGetLocalImage(): Promise<string> {
    try {
      await this.media.requestAuthorization({ read: true, write: true })
      const address = await this.media.getPicture({
        quality: 50,
        targetWidth: MAX_PHOTO_SIZE,
        targetHeight: MAX_PHOTO_SIZE,
        correctOrientation: true,
      })
      if (address) return address
    } catch (error) {
      if ((error as MediaComponentServiceError).errorCode !== MediaError.SYSTEM_ERROR) throw error
    }
    throw new MediaComponentServiceError(MediaError.READ_SYSTEM_ERROR)
  }

  /** Tells whether a sheet for it was opened and closed; it may never end. */
  sharePhoto(image: string): Promise<boolean> {
    return this.sharing.share({ image }).catch((reason) => {
      console.log('The photo was not shared', reason)
      throw new MediaComponentServiceError(MediaError.WRITE_SYSTEM_ERROR)
    })
  }
}
