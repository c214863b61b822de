/** A new random id (UUID version 4). */
export const uuid = (): string => crypto.randomUUID()
