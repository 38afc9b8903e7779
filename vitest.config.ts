import { defineConfig } from 'vitest/config'
import { alias, define, pagePlugins } from './vite.config.ts'

// Mistakes with offsets show only far from universal time.
process.env.TZ = 'Asia/Tokyo'

// Each project has its own: Vitest takes the definitions out of the object that it is given.
const shared = () => ({ resolve: { alias }, define: { ...define }, plugins: pagePlugins() })
const roads = ['e2e/**/*.test.ts']
const own = ['**/*.own.test.ts']
// Nobody looks on where nobody can start a test again.
const retry = process.env.CI ? 2 : 0
const patient = { retry, setupFiles: 'tools/testSetup.ts', testTimeout: 30_000, hookTimeout: 30_000 }

export default defineConfig({
  test: {
    silent: 'passed-only',
    projects: [
      // One set of modules for all files: many times faster, and nothing here changes what others see.
      {
        ...shared(),
        test: {
          name: 'unit',
          include: ['{app,bgsync,sandbox}/**/*.test.ts'],
          exclude: own,
          pool: 'threads',
          isolate: false,
          ...patient,
        },
      },
      // Files that need a document or change what is global have a world of their own.
      { ...shared(), test: { name: 'own', include: own, ...patient } },
      // What a person does, in a real browser against the whole sandbox.
      {
        ...shared(),
        test: {
          name: 'roads',
          include: roads,
          globalSetup: 'e2e/startApp.ts',
          retry,
          testTimeout: 60_000,
          fileParallelism: false,
        },
      },
    ],
  },
})
