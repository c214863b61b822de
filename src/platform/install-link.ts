import { silentService } from './outside-services'

/** The link through which the app was installed. */
export const installLink = silentService<{ fetch(): Promise<string | null> }>('installLink', {
  fetch: async () => null,
})
