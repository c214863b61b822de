export interface Screens {
  /** Of the screens that the app can go back through, and of the current one; not all have one. */
  listAddresses(): (string | undefined)[]
  goBack(): void
  /** Opens the screen of an address above the current one. */
  open(address: string): void
}
