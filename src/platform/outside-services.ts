/**
 * External services need accounts and native libraries. Without them, a service is silent: it only
 * stores its last calls in memory, where tests can read them. A build that includes a service's own
 * client uses it in place of the `silentService`.
 */
export interface OutsideCall {
  service: string
  name: string
  values: unknown[]
}

declare global {
  /** For browser tests. */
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

/** `answers` has the calls whose results are used. All others resolve to undefined. */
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
