// The presets replace Node's network with a phone's, which has no native side here. See engine.js.
const { fetch, Headers, Request, Response, TextDecoder, URL } = globalThis
globalThis.nodeNetwork = { fetch, Headers, Request, Response, TextDecoder, URL }
