export interface MomentPickerProps {
  mode: 'date' | 'time'
  /** For a time, only hours and minutes matter. */
  value: Date
  /** The value in the app's language. An iPhone shows its own text instead. */
  text: string
  minimum?: Date
  onPick(value: Date): void
  'aria-label': string
  /** Opens the picker immediately if it is a dialog. */
  isInitiallyOpen?: boolean
}
