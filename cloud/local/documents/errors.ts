/** The gRPC code and the HTTP code of each status. */
const STATUSES = {
  INVALID_ARGUMENT: [3, 400],
  NOT_FOUND: [5, 404],
  ALREADY_EXISTS: [6, 409],
  PERMISSION_DENIED: [7, 403],
  FAILED_PRECONDITION: [9, 400],
  ABORTED: [10, 409],
  UNIMPLEMENTED: [12, 501],
  INTERNAL: [13, 500],
  UNAUTHENTICATED: [16, 401],
} as const

export class StatusError extends Error {
  constructor(
    readonly status: keyof typeof STATUSES,
    message: string,
  ) {
    super(message)
  }

  get code(): number {
    return STATUSES[this.status][0]
  }

  get httpCode(): number {
    return STATUSES[this.status][1]
  }
}

export const invalid = (message: string) => new StatusError('INVALID_ARGUMENT', message)

export const refused = () =>
  new StatusError('PERMISSION_DENIED', 'Missing or insufficient permissions.')

/** Any other error is a bug of this server: it is logged, and the client tries again. */
export function toStatusError(cause: unknown): StatusError {
  if (cause instanceof StatusError) return cause
  console.error('Document server:', cause)
  return new StatusError('INTERNAL', cause instanceof Error ? cause.message : String(cause))
}

/** The protocol's error object. HTTP responses replace `code` with the HTTP code. */
export const describeError = ({ status, code, message }: StatusError) => ({ code, status, message })
