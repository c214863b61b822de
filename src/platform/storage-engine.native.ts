import { createMMKV } from 'react-native-mmkv'

export const engine = createMMKV({
  id: 'mmkv.default',
  // By default, a damaged file is thrown away as a whole, with all edits that were not sent yet.
  recoveryStrategy: 'recover-on-error',
})
