import { runWith } from 'firebase-functions/v1'
import type { CloudFunctions } from '#/domain/cloud-functions'
import { countryByName } from '#/domain/people/country'
import { region } from './setup'

type Country = ReturnType<CloudFunctions['getUserCountry']>

const nameByCode = new Map<string, string>(
  Object.entries(countryByName).map(([name, code]) => [code, name]),
)

/**
 * Returns the English name of the caller's country as detected by the network. `USER_COUNTRY`
 * replaces it where there is none, as on a developer's machine. Without either, the result is null
 * and the app keeps the device's country.
 *
 * A hosted project only tells functions of the first generation.
 */
export const getUserCountry = runWith({ maxInstances: 10 })
  .region(region)
  .https.onCall((_, { rawRequest }): Country => {
    const code = rawRequest.get('x-appengine-country') ?? rawRequest.get('x-country-code')
    return nameByCode.get(code ?? '') ?? (process.env.USER_COUNTRY || null)
  })
