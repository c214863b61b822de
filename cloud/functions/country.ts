import { type CallableRequest, onCall } from 'firebase-functions/v2/https'
import { countryByName } from '#/domain/people/country'

const nameByCode = new Map<string, string>(
  Object.entries(countryByName).map(([name, code]) => [code, name]),
)

/**
 * Returns the English name of the caller's country as detected by the network. `USER_COUNTRY`
 * replaces it where there is none, as on a developer's machine. Without either, the result is null
 * and the app keeps the device's country.
 */
export const getUserCountry = onCall(({ rawRequest }: CallableRequest<void>): string | null => {
  const code = rawRequest.get('x-appengine-country') ?? rawRequest.get('x-country-code')
  return nameByCode.get(code ?? '') ?? (process.env.USER_COUNTRY || null)
})
