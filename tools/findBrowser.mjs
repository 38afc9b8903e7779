import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The file of a program on the path, or undefined. */
export const findProgram = (...names) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find(existsSync)

/** @returns {string | undefined} */
export const findBrowser = () => process.env.CHROMIUM ?? findProgram('chromium', 'chromium-browser', 'google-chrome')
