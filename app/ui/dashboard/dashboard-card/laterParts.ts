import { defineAsyncComponent } from 'vue'

/** They come while the phone's database is read. */
const cards = import('./DashboardCard.vue')
export const DashboardCard = defineAsyncComponent(() => cards)

/** What a slow phone loads once the figures stand. Each has its room already. */
export const StaticMap = defineAsyncComponent(() => import('@/ui/shared/map/StaticMap.vue'))
export const PlanProgress = defineAsyncComponent(() => import('@/ui/workout-plan/PlanProgress.vue'))
export const MedalDrawing = defineAsyncComponent(() => import('@/ui/shared/drawing/MedalDrawing.vue'))
export const IdleWatch = defineAsyncComponent(() => import('./IdleWatch.vue'))

/** The menu is there before anybody can tap on its button. */
export const loadMenu = () => import('@/ui/shared/main-menu/MainMenu.vue')
export const MainMenu = defineAsyncComponent(loadMenu)
