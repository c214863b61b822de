export interface Screens {
  /** How often the app can go back before it has to be left. */
  countBehind(): number
  goBack(): void
}
