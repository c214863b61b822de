/** The app keeps the browser's history and address itself (src/platform/back-button.ts). */
// biome-ignore lint/suspicious/noThenProperty: an answer at once spares the first screen a render
const nothing = { then: resolve => Promise.resolve(resolve?.()) }

export const useLinking = () => ({ getInitialState: () => nothing })
