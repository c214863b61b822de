import { silentService } from './outside-services'
import { kvStorage } from './storage'
import { uuid } from './uuid'

const STORAGE_KEY = 'installationId'

/** Names this installation to the support desk. Without the cloud's own service we make the id. */
export const installations = silentService<{ getId(): Promise<string> }>('installations', {
  async getId() {
    const id = kvStorage.getString(STORAGE_KEY) ?? uuid()
    kvStorage.set(STORAGE_KEY, id)
    return id
  },
})
