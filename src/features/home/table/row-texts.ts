import {
  type HomeTableItemInfo,
  HomeTableItemStatus,
  HomeTableItemVariant,
} from '#/domain/home-table/home-table-item'
import { getRecordCellLongMemo, getRecordCellShortMemo } from '#/domain/home-table/record-cell'
import { isChallengeRoutine } from '#/domain/routines/routine-variant'
import { formatShortMemo } from '#/localization/numbers'
import { t } from '#/localization/translation'

export function getRowTitle(info: HomeTableItemInfo, isCensored: boolean): string {
  if (isCensored)
    return t(
      info.variant === HomeTableItemVariant.Todo
        ? 'HOME_TABLE_ROW_SHOULD_CENSORED_TODO_TEXT'
        : 'HOME_TABLE_ROW_SHOULD_CENSORED_ROUTINE_TEXT',
    )
  if (info.isSecret) return `🔒 ${info.title}`
  return isChallengeRoutine(info.routineVariant) ? `🔥 ${info.title}` : info.title
}

/**
 * The accessible name of the title. It contains everything that the cell shows, even a challenge's
 * count, because voice control matches the visible text.
 */
export function nameTitle(info: HomeTableItemInfo, readonly: boolean): string {
  const count = isChallengeRoutine(info.routineVariant) ? ` ${info.successCount ?? 0}` : ''
  const title = getRowTitle(info, false) + count
  return readonly
    ? `${title}, ${t('ROUTINE_FORM_SCREEN_TITLE_COPY')}`
    : t('HOME_TABLE_ROW_MENU_LABEL', { title })
}

/** The occasion, and whether there is a reminder. */
export const describePlan = ({ occasion, isAlarmEnabled }: HomeTableItemInfo): string =>
  [occasion, isAlarmEnabled && t('STRINGS_STRINGS_ROUTINE_FORM_LABEL_ALARM_TIME')]
    .filter(Boolean)
    .join(', ')

/** The text below the record cell's emoji. */
export const getRecordText = (info: HomeTableItemInfo): string =>
  formatShortMemo(getRecordCellShortMemo(info), info.routineVariant)

/** The accessible name of the record cell, whose emoji mean nothing when read aloud. */
export function describeRecord(info: HomeTableItemInfo, isCensored: boolean): string {
  const { status } = info
  return [
    getRowTitle(info, isCensored),
    status === HomeTableItemStatus.rest && t('COMMON_OPTION_TOGGLE_REST_LABEL'),
    status === HomeTableItemStatus.skip && t('COMMON_OPTION_TOGGLE_SKIP_LABEL'),
    getRecordText(info),
    getRecordCellLongMemo(info) && t('COMMON_OPTION_TOGGLE_LONG_MEMO_LABEL'),
  ]
    .filter(Boolean)
    .join(', ')
}
