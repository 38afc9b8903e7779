import type { IncomingHttpHeaders } from 'node:http'

/** Whether a page of this very server asks. A stranger's page may know the address, or bring a name that leads here. */
export const isOwnPage = ({ host = '', origin }: IncomingHttpHeaders): boolean =>
  /^(localhost|127\.0\.0\.1):\d+$/.test(host) && origin === `http://${host}`
