/** The app manages the browser's history and address itself (src/platform/back-button.ts). */
// biome-ignore lint/suspicious/noThenProperty: a synchronous result saves the first screen a render
const nothing = { then: resolve => Promise.resolve(resolve?.()) }

export const useLinking = () => ({ getInitialState: () => nothing })
