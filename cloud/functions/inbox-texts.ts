/** Imports only the messages. Whole tables would slow down every start of a function. */
import type { Language } from '#/domain/language'
import da from '#/localization/tables/da/inbox.json'
import de from '#/localization/tables/de/inbox.json'
import en from '#/localization/tables/en/inbox.json'
import es from '#/localization/tables/es/inbox.json'
import fr from '#/localization/tables/fr/inbox.json'
import id from '#/localization/tables/id/inbox.json'
import it from '#/localization/tables/it/inbox.json'
import ja from '#/localization/tables/ja/inbox.json'
import ko from '#/localization/tables/ko/inbox.json'
import ms from '#/localization/tables/ms/inbox.json'
import nb from '#/localization/tables/nb/inbox.json'
import nl from '#/localization/tables/nl/inbox.json'
import pl from '#/localization/tables/pl/inbox.json'
import pt from '#/localization/tables/pt/inbox.json'
import sv from '#/localization/tables/sv/inbox.json'
import th from '#/localization/tables/th/inbox.json'
import vi from '#/localization/tables/vi/inbox.json'
import simplified from '#/localization/tables/zh-Hans/inbox.json'
import traditional from '#/localization/tables/zh-Hant/inbox.json'

/**
 * The type demands a table for every `Language` with all keys of the English one, so a missing
 * language or message is a type error. The shorthand names double as language codes; codes with a
 * hyphen need their own lines.
 */
const tables: Record<Language, typeof en> = {
  ...{ da, de, en, es, fr, id, it, ja, ko, ms, nb, nl, pl, pt, sv, th, vi },
  'zh-Hans': simplified,
  'zh-Hant': traditional,
}

/**
 * Turns `Hi {name}` with `{ name: 'Mia' }` into `Hi Mia`. A placeholder without a value
 * disappears. Inserted values are not searched again, so braces in a nickname stay as they are,
 * and because a function supplies the replacement, `$&` has no special meaning either.
 */
export const writeText = (
  language: Language,
  key: keyof typeof en,
  values: Record<string, string> = {},
): string => tables[language][key].replace(/\{(\w+)\}/g, (_, name) => values[name] ?? '')
