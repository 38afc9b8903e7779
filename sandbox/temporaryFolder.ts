import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { onTestFinished } from 'vitest'

/** For the test that runs now. When it has finished, and what it used has ended, the folder goes. */
export function temporaryFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  return folder
}
