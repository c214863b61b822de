/** A long-lived exchange of messages, whatever carries it. */
export interface Outlet {
  send(message: object): void
  /** Ends the exchange with an error. */
  fail(cause: unknown): void
}

export interface Conversation {
  receive(message: unknown): void
  close(): void
}
