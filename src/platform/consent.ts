import { silentService } from './outside-services'

/** The service that asks people what may be done with their data. */
export const consent = silentService<{
  start(key: string | undefined): Promise<void>
  setupUi(): Promise<void>
  userStatus(): Promise<{ consentString: string }>
}>('consent', { userStatus: async () => ({ consentString: '' }) })
