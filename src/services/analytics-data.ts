/**
 * What other companies may hear. Any text may be one that somebody has written for themselves, so the
 * types take no text but the code's own words.
 */

/** The fields that take any text. What a person has written goes into none. */
type TextField =
  // Where something was pressed, and how.
  | 'button'
  | 'cta'
  | 'CTA'
  | 'from'
  | 'key'
  | 'linkType'
  | 'page'
  | 'step'
  | 'Type'
  | 'via'
  | 'invitedVia'
  | 'method'
  | 'where'
  | 'Where'
  | 'widgetInfos'
  // People and things, by their ids.
  | 'Dizidaza'
  | 'From'
  | 'inviterUid'
  | 'routineId'
  | 'To'
  | 'userUid'
  // Days and times.
  | 'createdAt'
  | 'Date'
  | 'date'
  | 'Day'
  | 'Delete Date'
  | 'Desired StartDay'
  | 'finishDate'
  | 'Fixed Date'
  | 'Rest Date'
  | 'selectedDate'
  | 'SentAt'
  | 'Start Date'
  | 'updatedAt'
  | 'When'
  // What was chosen from a list.
  | 'Alarm'
  | 'Badge'
  | 'badge'
  | 'categories'
  | 'category'
  | 'Emoji'
  | 'Fixed Detail'
  | 'Fixed List'
  | 'group'
  | 'highlightColor'
  | 'resetTaget'
  | 'successType'
  | 'Theme'
  | 'theme'
  // Of the app's own errors.
  | 'errorMessage'
  | 'errorTraceStack'

declare const isChecked: unique symbol

export type NotPrivate = string & { readonly [isChecked]: true }

/** Lets a text of the catalogue pass, and what a person writes to us ourselves. */
export const notPrivate = (text: string): NotPrivate => text as NotPrivate

type Closed<Value> = string extends Value
  ? never
  : Value extends string | number | boolean | Date | null | undefined
    ? Value
    : { [Key in keyof Value]: Closed<Value[Key]> }

/** The data, with `never` in place of a text that may be private. */
export type Told<Data> = {
  [Field in keyof Data]: Field extends TextField ? Data[Field] : Closed<Data[Field]>
}
