import { silentService } from './outside-services'

export const installLink = silentService<{ fetch(): Promise<string | null> }>('installLink', {
  fetch: async () => null,
})
