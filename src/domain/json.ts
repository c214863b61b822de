import { reportError } from '#/platform/diagnostics'

/** Errors with this label are also sent to analytics. */
export const JSON_ERROR = 'JSON parse error'

/**
 * Returns null for a missing or unreadable text. Error reports only contain the text's length:
 * cached texts can contain diaries and addresses, and the engine's own error message quotes them.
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
