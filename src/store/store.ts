import { createStore } from './create-store'

export const store = createStore()
