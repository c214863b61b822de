/** Must be imported first, because functions read these settings when they load. */
import { initializeApp } from 'firebase-admin/app'
import { getAuth } from 'firebase-admin/auth'
import { getFirestore } from 'firebase-admin/firestore'
import { setGlobalOptions } from 'firebase-functions/v2'

const app = initializeApp()
export const region = process.env.FUNCTIONS_REGION || 'us-central1'
setGlobalOptions({
  region,
  maxInstances: 10,
  // Deleting years of records takes a long time.
  timeoutSeconds: 540,
})

export const accounts = getAuth(app)
export const database = getFirestore(app)
database.settings({ ignoreUndefinedProperties: true })
