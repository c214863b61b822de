/** Finds the sample data of the signed-in account (cloud/local/lived-in-day.ts). */
import { startOfDay } from '#/domain/dates'
import { getCatalogue } from '#/features/discover/content/catalogue'
import type { RouteParamList } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import type { RootState } from '#/store/reducers'
import type { MadeByTheApp } from '../samples'

/**
 * The lookups search the state passed in, so read the day again after the store has changed.
 */
export function readDay(state: RootState) {
  // Compares only the end of the title, so 'Vitamins' also finds a title with an icon before it.
  // The `!` only quiets the type checker: an unknown title gives undefined, and the lookups below
  // then fail on its `id`.
  const row = (title: string) =>
    Object.values(state.home.homeTableData.dataById).find(info => info.title.endsWith(title))!
  return {
    state,
    today: startOfDay(new Date()),
    profile: state.user.profile!,
    row,
    routine: (title: string) => state.routine.routines.find(({ id }) => id === row(title).id)!,
    version: (title: string) =>
      state.routineRecordTemplate.rawRoutineRecordTemplates.find(
        ({ routineId }) => routineId === row(title).id,
      )!,
  }
}

/** Parameters made from the sample data. All other routes are in `tests/samples.ts`. */
export const samples: {
  /**
   * Demands an entry for each name in `MadeByTheApp`, with the parameter type of that route.
   */
  [Name in MadeByTheApp]: (day: ReturnType<typeof readDay>) => RouteParamList[Name]
} = {
  [RouteName.RoutineGroupRunner]: ({ row }) => ({ ownerId: row('Good morning').id }),
  [RouteName.RecommendRoutineInfo]: () => ({
    setId: 'pets',
    ...getCatalogue().RECOMMEND_ROUTINE_SETS.find(set => 'contents' in set)!,
  }),
  [RouteName.ConditionCheck]: ({ row }) => ({ info: row('Vitamins') }),
  [RouteName.RoutineStatistics]: ({ row }) => ({ routineId: row('Weight').id }),
}
