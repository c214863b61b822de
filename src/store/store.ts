import { createStore } from './create-store'

/** The app's one store. */
export const store = createStore()
