/** What the server keeps of each of its records. */
export class BaseDto {
  id?: string | number | null
  etag?: string | null
}
