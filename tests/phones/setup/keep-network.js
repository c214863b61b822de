// Saves Node's network for engine.js, since the presets replace it with React Native's.
const { fetch, Headers, Request, Response, TextDecoder, URL } = globalThis
globalThis.nodeNetwork = { fetch, Headers, Request, Response, TextDecoder, URL }
