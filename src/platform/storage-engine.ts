/** Local storage in a browser. Memory under Node, or if the browser denies access. */
const PREFIX = 'dayvantor.'

interface TextStorage {
  getItem(key: string): string | null
  setItem(key: string, text: string): void
  removeItem(key: string): void
  keys(): string[]
}

const memory = new Map<string, string>()
const inMemory: TextStorage = {
  getItem: key => memory.get(key) ?? null,
  setItem: (key, text) => {
    memory.set(key, text)
  },
  removeItem: key => {
    memory.delete(key)
  },
  keys: () => [...memory.keys()],
}

function openStorage(): TextStorage {
  try {
    const storage = window.localStorage
    return {
      getItem: key => storage.getItem(key),
      setItem: (key, text) => storage.setItem(key, text),
      removeItem: key => storage.removeItem(key),
      keys: () => Object.keys(storage),
    }
  } catch {
    return inMemory
  }
}

const storage = openStorage()

// The first letter is the value's type: s, n or b.
const read = (key: string, type: 's' | 'n' | 'b'): string | undefined => {
  const stored = storage.getItem(PREFIX + key)
  return stored?.startsWith(type) ? stored.slice(1) : undefined
}

export const engine = {
  set(key: string, value: string | number | boolean): void {
    storage.setItem(PREFIX + key, (typeof value)[0] + String(value))
  },
  getString: (key: string): string | undefined => read(key, 's'),
  getNumber(key: string): number | undefined {
    const text = read(key, 'n')
    return text === undefined ? undefined : Number(text)
  },
  getBoolean(key: string): boolean | undefined {
    const text = read(key, 'b')
    return text === undefined ? undefined : text === 'true'
  },
  remove(key: string): void {
    storage.removeItem(PREFIX + key)
  },
  getAllKeys: (): string[] =>
    storage.keys().flatMap(key => (key.startsWith(PREFIX) ? key.slice(PREFIX.length) : [])),
  clearAll(): void {
    for (const key of engine.getAllKeys()) engine.remove(key)
  },
}
