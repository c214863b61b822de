import { randomUUID } from 'expo-crypto'

/** A new random id (UUID version 4). */
export const uuid = (): string => randomUUID()
