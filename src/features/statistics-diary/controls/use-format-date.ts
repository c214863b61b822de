/*
 * Binds date formatting to the current language, and renders its users again when the language
 * changes.
 */
import { useAtomValue } from 'jotai'
import { languageAtom } from '#/localization/atoms'
import { type DateStyle, formatLocaleDateString } from '#/localization/date-formats'

export function useFormatDate() {
  const language = useAtomValue(languageAtom)
  return (date: Date, style: DateStyle) => formatLocaleDateString(date, style, language)
}
