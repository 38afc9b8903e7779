import type { TestProject } from 'vitest/node'
import { serveApp } from './serveApp'

declare module 'vitest' {
  interface ProvidedContext {
    address: string
  }
}

export default async function startApp(project: TestProject): Promise<() => Promise<void>> {
  const { address, stop } = await serveApp()
  project.provide('address', address)
  return stop
}
