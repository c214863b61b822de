import { silentService } from './outside-services'

/** The link of the advertisement through which the app was installed. */
export const installLink = silentService<{ fetch(): Promise<string | null> }>('installLink', {
  fetch: async () => null,
})
