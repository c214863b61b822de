/** Everything that the cloud runs: what is exported here is mounted locally and deployed. */
import { initializeApp } from 'firebase-admin/app'
import { setGlobalOptions } from 'firebase-functions/v2'

initializeApp()
setGlobalOptions({ region: process.env.FUNCTIONS_REGION ?? 'us-central1', maxInstances: 10 })

export { getUserCountry } from './country'
