// Saves Node's network functions for engine.js, before Jest's presets replace them.
const { fetch, Headers, Request, Response, TextDecoder, URL } = globalThis
globalThis.nodeNetwork = { fetch, Headers, Request, Response, TextDecoder, URL }
