/**
 * Outside companies' services need accounts and their own native libraries. Without them a service
 * is silent: it keeps its last calls here, where a test can read them, and does nothing else.
 * A build that brings a company's client puts it in the place of that `silentService`.
 */
export interface OutsideCall {
  service: string
  name: string
  values: unknown[]
}

declare global {
  /** For tests that look at the running page. */
  var dayvantorOutsideCalls: OutsideCall[]
}

const KEPT_CALLS = 200
export const outsideCalls: OutsideCall[] = []
globalThis.dayvantorOutsideCalls = outsideCalls

export function keepOutsideCall(service: string, name: string, ...values: unknown[]): void {
  outsideCalls.push({ service, name, values })
  if (outsideCalls.length > KEPT_CALLS) outsideCalls.shift()
}

type Calls = Record<string, (...values: never[]) => Promise<unknown>>

/** `answers` holds the calls whose result somebody reads; all others resolve with nothing. */
export function silentService<Service extends Calls>(
  service: string,
  answers: Partial<Service> = {},
): Service {
  return new Proxy(answers, {
    get:
      (_, name: string) =>
      (...values: never[]) => {
        keepOutsideCall(service, name, ...values)
        return answers[name]?.(...values) ?? Promise.resolve()
      },
  }) as Service
}
