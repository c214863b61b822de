import { silentService } from './outside-services'

/** The service that asks users for consent to the use of their data. */
export const consent = silentService<{
  start(key: string | undefined): Promise<void>
  setupUi(): Promise<void>
  userStatus(): Promise<{ consentString: string }>
}>('consent', { userStatus: async () => ({ consentString: '' }) })
