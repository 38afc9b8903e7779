import { defineConfig } from 'vitest/config'
import { patience } from './tools/patience.ts'
import { alias, define, pagePlugins } from './vite.config.ts'

// Mistakes with offsets show only far from universal time.
process.env.TZ = 'Asia/Tokyo'

// Each project has its own: Vitest takes the definitions out of the object that it is given.
const shared = () => ({ resolve: { alias }, define: { ...define }, plugins: pagePlugins() })
const roads = ['e2e/**/*.test.ts']
const own = ['**/*.own.test.ts']
const long = ['**/*.long.test.ts']
const usual = {
  // Nobody looks on where nobody can start a test again.
  retry: process.env.CI ? 2 : 0,
  testTimeout: patience.test,
  hookTimeout: patience.test,
  expect: { poll: { timeout: patience.event } },
}
const below = { ...usual, setupFiles: 'tools/testSetup.ts' }
// One set of modules for all files: many times faster, and nothing in them changes what others see.
const together = { ...below, pool: 'threads', isolate: false } as const

export default defineConfig({
  test: {
    silent: 'passed-only',
    projects: [
      {
        ...shared(),
        test: {
          name: 'unit',
          include: ['{app,bgsync,sandbox,tools}/**/*.test.ts'],
          exclude: [...own, ...long],
          ...together,
        },
      },
      // Files that need a document or change what is global have a world of their own.
      { ...shared(), test: { name: 'own', include: own, ...below } },
      // Those that keep a processor busy for many seconds, after all others.
      {
        ...shared(),
        test: { name: 'long', include: long, ...together, testTimeout: patience.longTest, sequence: { groupOrder: 1 } },
      },
      // What a person does, in a real browser against the whole sandbox: at the end, one by one.
      {
        ...shared(),
        test: {
          name: 'roads',
          include: roads,
          globalSetup: 'e2e/startApp.ts',
          ...usual,
          testTimeout: patience.longTest,
          expect: { poll: { timeout: patience.screen } },
          fileParallelism: false,
        },
      },
    ],
  },
})
