// Saves Node's network for engine.js, because the presets replace it with one that needs native
// code.
const { fetch, Headers, Request, Response, TextDecoder, URL } = globalThis
globalThis.nodeNetwork = { fetch, Headers, Request, Response, TextDecoder, URL }
