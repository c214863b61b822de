import { createMMKV } from 'react-native-mmkv'
import { reportError } from './diagnostics'

const store = createMMKV()

/**
 * The phone's one synchronous key-value store. A full disk must not break the tap that wrote:
 * the failure is reported and the app goes on with what it holds in memory.
 */
export const kvStorage = {
  set(key: string, value: string | number | boolean): void {
    try {
      store.set(key, value)
    } catch (error) {
      reportError(error, `kvStorage.set ${key}`)
    }
  },
  getString: (key: string): string | undefined => store.getString(key),
  getNumber: (key: string): number | undefined => store.getNumber(key),
  getBoolean: (key: string): boolean | undefined => store.getBoolean(key),
  delete: (key: string): void => {
    store.remove(key)
  },
  clearAll: (): void => store.clearAll(),
}
