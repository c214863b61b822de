import { reportError } from '#/platform/diagnostics'

/** Analytics hears of what is reported under this label. */
export const JSON_ERROR = 'JSON parse error'

/**
 * The value of a JSON text, or null for an absent or unreadable one. Reports tell only the text's
 * length: cached texts hold diaries and addresses, and the engine's own message quotes them.
 */
export function safeParseJSON<Value = unknown>(text: string | null | undefined): Value | null {
  if (!text) return null
  try {
    return JSON.parse(text) as Value
  } catch {
    reportError(new Error(`unreadable JSON of ${text.length} characters`), JSON_ERROR)
    return null
  }
}
