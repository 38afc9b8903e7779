/*
 * Builds a temporary copy of the app twice, before and after a small feature is written into it,
 * and reports by how many kilobytes the compressed scripts of the first page grow. The same
 * function measures both builds, so whatever the app already weighs cancels out and only the
 * difference meets the limit. The working folder itself is only read.
 */
import { cpSync, mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { build, type Rolldown } from 'vite'

/** A screen with a button, its controller, and a service that only they need. */
const feature = {
  'app/domain/usecase/laps/module.ts': `
    import { defineModule } from '@/base/registry'
    import { LapCounter } from './LapCounter'
    export default defineModule('app.domain.usecase.laps', { services: { lapCounter: LapCounter } })`,
  'app/domain/usecase/laps/LapCounter.ts': `
    export class LapCounter {
      static readonly inject = ['datastoreComponentService']
      readonly lengths = [${Array.from({ length: 2000 }, (_, lap) => lap ** 2).join()}]
      constructor(readonly datastore) {}
    }`,
  'app/ui/laps/LapsController.ts': `
    import laps from '@/domain/usecase/laps/module'
    export class LapsController {
      static readonly feature = laps
      static readonly inject = ['lapCounter', 'viewHistoryUseCaseService']
      constructor(readonly counter, readonly history) {}
    }`,
  'app/ui/laps/laps.vue': `
    <script setup lang="ts">
    import { Button } from 'vant'
    import TitleBar from '@/ui/shared/TitleBar.vue'
    import { useController } from '@/ui/shared/useController'
    import { LapsController } from './LapsController'
    const vm = useController(LapsController)
    </script>
    <template>
      <TitleBar title="Laps" />
      <Button @click="vm.history.back()">{{ vm.counter.lengths.length }}</Button>
    </template>`,
}

/** Kilobytes of all that the app's page loads before anything else, compressed. */
async function sizeOfFirstScripts(root: string): Promise<number> {
  // With `write` off the bundle comes back in memory and no output folder appears in the copy.
  const { output } = (await build({ root, logLevel: 'error', build: { write: false } })) as Rolldown.RolldownOutput
  // Keyed by file name, because a chunk's `imports` list file names. Assets such as styles are
  // left out.
  const scripts = new Map(output.filter((file) => file.type === 'chunk').map((file) => [file.fileName, file]))
  const first = new Set([...scripts.values()].filter(({ name, isEntry }) => isEntry && name === 'index'))
  // A set also visits what is added meanwhile.
  for (const { imports } of first) for (const name of imports) first.add(scripts.get(name)!)
  // Only static imports were followed, so a chunk reached by a dynamic import alone doesn't count.
  // Each chunk is compressed by itself: 40,000 and 10,000 bytes give 50 kB.
  return [...first].reduce((sum, { code }) => sum + gzipSync(code).length, 0) / 1000
}

export default async function measure(): Promise<[string, number, string, number][]> {
  const folder = mkdtempSync(join(tmpdir(), 'orvanta-'))
  try {
    for (const part of [
      'app',
      'bgsync',
      'sandbox',
      'resource',
      'tools',
      'index.html',
      'background.html',
      'package.json',
      'tsconfig.json',
      'vite.config.ts',
    ]) {
      // The parts are relative paths, so the benchmark has to be started in the project's root.
      cpSync(part, join(folder, part), { recursive: true })
    }
    // A link spares copying the packages, and the removal at the end deletes the link, not what it
    // points to.
    symlinkSync(join(process.cwd(), 'node_modules'), join(folder, 'node_modules'))
    // Has to be taken before the feature's files are written, or both builds would hold them.
    const before = await sizeOfFirstScripts(folder)
    for (const [file, text] of Object.entries(feature)) {
      // Two of the files share a folder; `recursive` creates missing parents and accepts a folder
      // that already exists.
      mkdirSync(dirname(join(folder, file)), { recursive: true })
      writeFileSync(join(folder, file), text)
    }
    // The squares from 0 to 1999² are over 14 kB of text, so even compressed they would far exceed
    // 0.2 kB if the service came into the first scripts.
    return [
      ['A new screen with a service adds to the first scripts', (await sizeOfFirstScripts(folder)) - before, 'kB', 0.2],
    ]
  } finally {
    rmSync(folder, { recursive: true })
  }
}
