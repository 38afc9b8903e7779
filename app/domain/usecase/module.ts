import { defineModule, type Module } from '@/base/registry'

/** Every folder here is a feature with a module of its own. */
const features = import.meta.glob<Module>('./*/module.ts', { import: 'default', eager: true })

export const usecase = defineModule('app.domain.usecase', { needs: Object.values(features) })
