/*
 * Starts real processes to see how a build ends without complete server settings, and whether
 * loading the Vite configuration leaves the working folder alone.
 */
import { execFile } from 'node:child_process'
import { realpathSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { expect, test } from 'vitest'
import { localServerSettings } from '@sandbox/cloud/serverSettings'
import { temporaryFolder } from '@sandbox/temporaryFolder'

/**
 * `Store` is taken out so that the second case can put back its iOS half alone. TIME_OUT
 * disappears there too, because JSON leaves out what is undefined.
 */
const { Store, ...others } = localServerSettings('https://example.com')

test.each([
  ['none.json', null, "The file with the servers can't be read: ENOENT: no such file or directory, open 'none.json'"],
  [
    'half.json',
    { ...others, Store: { iOS: Store.iOS }, TIME_OUT: undefined },
    'half.json lacks Store.Android, TIME_OUT: see app/base/ServerSettings.ts.',
  ],
])('a build without all servers ends with one line that names what is missing: %s', async (name, settings, line) => {
  const file = join(temporaryFolder(), name)
  if (settings) writeFileSync(file, JSON.stringify(settings))
  const env = { ...process.env, ORVANTA_SERVER_SETTINGS: file }
  const build = promisify(execFile)(process.execPath, ['tools/build.mjs'], { env })
  // A failed process rejects with an error that carries its exit code and stderr. A build that
  // succeeds has no code here, so the next check fails.
  const { code, stderr } = (await build.catch((error: unknown) => error)) as { code?: number; stderr: string }
  expect(code).toBe(1)
  expect(stderr.replace(file, name)).toBe(`${line}\n`)
})

test('whoever reads the configuration stays in the folder from which they work', async () => {
  // The child reports its folder with links resolved, so the expected path must be resolved too.
  const cwd = realpathSync(temporaryFolder())
  const [vite, config] = [import.meta.resolve('vite'), join(process.cwd(), 'vite.config.ts')]
  const read = `const { loadConfigFromFile } = await import('${vite}')
    await loadConfigFromFile({ command: 'build', mode: 'production' }, '${config}')
    console.log(process.cwd())`
  const { stdout } = await promisify(execFile)(process.execPath, ['--input-type=module', '-e', read], { cwd })
  expect(stdout.trim()).toBe(cwd)
})
