/*
 * Maps the names Listen and Write to functions that start the matching conversation for a service,
 * a caller and an outlet.
 */
import type { Caller } from './callers'
import { Listening } from './listen'
import type { Service } from './service'
import type { Conversation, Outlet } from './stream'
import { Writing } from './write-stream'

type Converse = (service: Service, caller: Caller, outlet: Outlet) => Conversation

/**
 * "satisfies" checks the functions but keeps the exact keys, on which the type Conversations
 * relies.
 */
export const converse = {
  Listen: (service, caller, outlet) => new Listening(service, caller, outlet),
  Write: (service, caller, outlet) => new Writing(service, caller, outlet),
} satisfies Record<string, Converse>

export type Conversations = typeof converse
