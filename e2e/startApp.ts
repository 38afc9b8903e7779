/*
 * Runs once before the tests: it begins the roads' own day, then serves the app, provides `aside`
 * and `address` to them, and returns `stop` for the end.
 */
import type { TestProject } from 'vitest/node'
import { beginOwnDay } from './ownDay'
import { serveApp } from './serveApp'

declare module 'vitest' {
  interface ProvidedContext {
    address: string
    /** Milliseconds between the roads' own day and today. */
    aside: number
  }
}

export default async function startApp(project: TestProject): Promise<() => Promise<void>> {
  project.provide('aside', beginOwnDay())
  const { address, stop } = await serveApp()
  project.provide('address', address)
  return stop
}
