/** Tabs of the Discover screen that messages and links name as if they were separate screens. */
import { RecommendRoutineTabValue } from '#/domain/enums'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'

const openDiscover = (initialTabValue: RecommendRoutineTabValue) => () =>
  navigateTo(RouteName.RecommendRoutines, { initialTabValue })

export const openRoutineThemes = openDiscover(RecommendRoutineTabValue.themeRoutine)
export const openRoutineSets = openDiscover(RecommendRoutineTabValue.routines)
