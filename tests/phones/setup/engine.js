// Makes Node resemble the phones' engine: with a network, and without what the engine lacks.
for (const [name, value] of Object.entries(globalThis.nodeNetwork))
  Object.defineProperty(globalThis, name, { value, configurable: true, writable: true })
globalThis.navigator ??= { languages: ['en-US'] }

delete globalThis.crypto
delete Array.prototype.toSorted
delete Array.prototype.toReversed
for (const name of [
  'DisplayNames',
  'ListFormat',
  'Locale',
  'PluralRules',
  'RelativeTimeFormat',
  'Segmenter',
])
  delete Intl[name]
