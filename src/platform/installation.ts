import { silentService } from './outside-services'
import { kvStorage } from './storage'
import { uuid } from './uuid'

const STORAGE_KEY = 'installationId'

/** Identifies this installation for support. Without the cloud's service, the id is our own. */
export const installations = silentService<{ getId(): Promise<string> }>('installations', {
  async getId() {
    const id = kvStorage.getString(STORAGE_KEY) ?? uuid()
    kvStorage.set(STORAGE_KEY, id)
    return id
  },
})
