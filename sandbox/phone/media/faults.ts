/** What the phone answers then instead of doing something; undefined where it never answers. */
export const faults = {
  'Photos refused': { requestAuthorization: 'requestAuthorization denied by user' },
  'Photos refused before': { requestAuthorization: 'Open settings by user' },
  'Photos refused, Android': {
    getPicture: 'Permission Denial: This application is not allowed to access Photo data.',
  },
  'Phone is full': { getPicture: 'Retrieved asset is nil', saveImage: 'Retrieved asset is nil' },
  'Phone is full, Android': { getPicture: 'No space left on device', saveImage: 'No space left on device' },
  'No such photo': { getPicture: 'Unable to retrieve path to picture!' },
  'Photo is damaged': { getPicture: 'Unable to create bitmap!' },
  'Photos fail': { getPicture: { code: 3 }, saveImage: { code: 3 } },
  'No answer': { getPicture: undefined, saveImage: undefined, share: undefined },
  'Sharing fails': { share: 'not available' },
} satisfies Record<string, Partial<Record<string, unknown>>>
/**
 * Taken from the keys of the table, so a new row is at once a fault that can be chosen. This
 * relies on "satisfies", which checks the rows but keeps their names; annotating the table as a
 * Record of strings would let any string pass as a fault.
 */
export type Fault = keyof typeof faults
