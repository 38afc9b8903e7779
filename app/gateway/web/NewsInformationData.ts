export class NewsInformationData {
  id?: number | string
  content?: string
  title?: string
  url?: string
  /** 1 for important news. */
  importance?: number
  /** 0 a notice, 1 a release. */
  type?: number
  publication_date?: string
}
