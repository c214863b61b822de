import { colors } from '#/assets/theme'
import { RoutineSetCategory } from '#/domain/enums'
import type { TranslationKey } from '#/localization/translation'

/** In the order of the feed's chips. */
export const SET_CATEGORIES: Record<RoutineSetCategory, { label: TranslationKey; color: string }> =
  {
    [RoutineSetCategory.All]: { label: 'STRINGS_CATEGORY_ALL', color: 'rgba(132, 0, 0, 0.2)' },
    [RoutineSetCategory.MorningRoutine]: {
      label: 'STRINGS_CATEGORY_MORNING_ROUTINE',
      color: colors.pastelColor11,
    },
    [RoutineSetCategory.SelfCare]: {
      label: 'STRINGS_CATEGORY_SELF_CARE',
      color: colors.pastelColor4,
    },
    [RoutineSetCategory.Life]: { label: 'STRINGS_CATEGORY_LIFE', color: colors.pastelColor2 },
    [RoutineSetCategory.Health]: { label: 'STRINGS_CATEGORY_HEALTH', color: colors.pastelColor1 },
    [RoutineSetCategory.Productivity]: {
      label: 'STRINGS_CATEGORY_PRODUCTIVITY',
      color: colors.pastelColor5,
    },
    [RoutineSetCategory.Famous]: { label: 'STRINGS_CATEGORY_FAMOUS', color: colors.pastelColor7 },
  }
