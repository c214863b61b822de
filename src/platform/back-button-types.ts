export interface Screens {
  /** Addresses of all screens on the stack, the current one last. Some screens have none. */
  listAddresses(): (string | undefined)[]
  goBack(): void
  /** Opens the screen with this address above the current one. */
  open(address: string): void
}
