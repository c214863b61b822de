import { createMMKV } from 'react-native-mmkv'

export const engine = createMMKV()
