import { DEFAULT_TEMPLATE_LABELS } from '#/domain/diary/daily-retrospect'
import { t } from '#/localization/translation'

/** In the order of the default labels. */
const DEFAULT_TEMPLATE_FORM = [
  'COMMON_RETROSPECT_TEMPLATE_DEFAULT_TEMPLATE_FORM_1',
  'COMMON_RETROSPECT_TEMPLATE_DEFAULT_TEMPLATE_FORM_2',
  'COMMON_RETROSPECT_TEMPLATE_DEFAULT_TEMPLATE_FORM_3',
] as const

const DEFAULT_PLACEHOLDERS = [
  'RETROSPECT_PANEL_RETROSPECT_PANEL_PLACEHOLDER_BY_LABEL1',
  'RETROSPECT_PANEL_RETROSPECT_PANEL_PLACEHOLDER_BY_LABEL2',
  'RETROSPECT_PANEL_RETROSPECT_PANEL_PLACEHOLDER_BY_LABEL3',
] as const

/** Translates a default question. Custom questions are shown as typed. */
export function getShownLabel(label: string): string {
  const key = DEFAULT_TEMPLATE_FORM[DEFAULT_TEMPLATE_LABELS.indexOf(label)]
  return key ? t(key) : label
}

/** The label of a typed question. A translated default question gets its original label. */
export function readLabel(text: string): string {
  const typed = text.trim()
  return DEFAULT_TEMPLATE_LABELS.find(label => getShownLabel(label) === typed) ?? typed
}

export const getPlaceholder = (label: string): string =>
  t(
    DEFAULT_PLACEHOLDERS[DEFAULT_TEMPLATE_LABELS.indexOf(label)] ??
      'RETROSPECT_PANEL_DAILY_PLACEHOLDER2',
  )
