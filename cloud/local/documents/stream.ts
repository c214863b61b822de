/** The sending side of a long-lived stream, over HTTP or gRPC. */
export interface Outlet {
  send(message: object): void
  /** Ends the stream with an error. */
  fail(cause: unknown): void
}

export interface Conversation {
  receive(message: unknown): void
  close(): void
}
