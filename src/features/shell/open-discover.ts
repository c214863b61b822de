/** Discover pages for which messages and links use their own names. */
import { RecommendRoutineTabValue } from '#/domain/enums'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'

const openDiscover = (initialTabValue: RecommendRoutineTabValue) => () =>
  navigateTo(RouteName.RecommendRoutines, { initialTabValue })

export const openRoutineThemes = openDiscover(RecommendRoutineTabValue.themeRoutine)
export const openRoutineSets = openDiscover(RecommendRoutineTabValue.routines)
