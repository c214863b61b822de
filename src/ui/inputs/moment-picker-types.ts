export interface MomentPickerProps {
  mode: 'date' | 'time'
  /** Of a time only hours and minutes count. */
  value: Date
  /** The value in the app's language; an iPhone writes its own. */
  text: string
  /** The first day that may be picked. */
  minimum?: Date
  onPick(value: Date): void
  'aria-label': string
  /** Opens by itself where the picker is a dialog. */
  isInitiallyOpen?: boolean
}
