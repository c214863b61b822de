/** The names of the choices in the forms. */
import { getConstantAssets } from '#/assets/constants'
import { getStringAssets } from '#/assets/strings'
import { ALL_ROUTINE_TIMES } from '#/domain/enums'
import type { HomeTableItemTime } from '#/domain/home-table/home-table-item'
import { gray10, LIGHT_COLORS } from '#/ui/colors'

const timeNames = { morning: 'MORNING', day: 'DAY', night: 'NIGHT' } as const

export const parseTimeFilter = (time: HomeTableItemTime): string =>
  getStringAssets().ROUTINE_FORM.TIME_FILTER[timeNames[time]]

/** Sorted by time of day, not by the order in which they were chosen. */
export const getDisplayStringTimeFilter = (times: readonly HomeTableItemTime[]): string[] =>
  ALL_ROUTINE_TIMES.filter(time => times.includes(time)).map(parseTimeFilter)

/** The names of the colours in the analytics dashboards. */
const colorNames: Record<string, string> = {
  [LIGHT_COLORS.highlightColor2]: 'RED',
  [LIGHT_COLORS.highlightColor3]: 'Orange',
  [LIGHT_COLORS.highlightColor1]: 'Yellow',
  [LIGHT_COLORS.highlightColor4]: 'Green',
  [LIGHT_COLORS.highlightColor5]: 'Blue',
  [LIGHT_COLORS.highlightColor6]: 'Indigo',
  [LIGHT_COLORS.highlightColor7]: 'Purple',
}

export const formatHighlightColor = <Color extends string | null>(color: Color): Color | string =>
  (color && colorNames[color]) ?? color

/** Categories are stored by name, so those saved in another language are dropped. */
export const getValidCategory = (names: readonly string[]): string[] => {
  const known = getConstantAssets().CATEGORY.map(({ name }) => name)
  return names.filter(name => known.includes(name))
}

export const getCategoryBackgroundColor = (name: string): string =>
  getConstantAssets().CATEGORY.find(category => category.name === name)?.backgroundColor ?? gray10
