/**
 * Lets developers see new texts in the app before they are built in. The texts are downloaded from
 * the translation service and shown only during the next run.
 */
import { Language } from '#/domain/language'
import { reportError } from '#/platform/diagnostics'
import { kvStorage } from '#/platform/storage'
import { loadTable } from './tables'
import { mergeTexts } from './translation'

type Texts = Record<string, string>

const STORED_TEXTS = 'DOWNLOADED_TRANSLATIONS'
const languages = Object.values(Language)

// Anyone who has the token can change every text, so released builds never contain it.
const service =
  process.env.NODE_ENV !== 'production'
    ? {
        host: process.env.EXPO_PUBLIC_TRANSLATIONS_HOST,
        projectId: process.env.EXPO_PUBLIC_TRANSLATIONS_PROJECT_ID,
        token: process.env.EXPO_PUBLIC_TRANSLATIONS_TOKEN,
      }
    : {}

async function requestArchive(): Promise<Uint8Array> {
  const { host, projectId, token } = service
  if (!host || !projectId || !token) throw new Error('The translation service is not configured')
  const reply = await fetch(`${host}/api2/projects/${projectId}/files/download`, {
    method: 'POST',
    headers: {
      accept: 'application/json',
      'content-type': 'application/json',
      'X-Api-Token': token,
    },
    body: JSON.stringify({
      filter_langs: languages,
      format: 'flutter_sdk',
      all_platforms: true,
      bundle_structure: 'src/assets/localization/%LANG_ISO%.%FORMAT%',
      replace_breaks: false,
    }),
  })
  const { bundle_url } = await reply.json()
  const archive = await fetch(bundle_url)
  if (!archive.ok) throw new Error(`The archive answered ${archive.status}`)
  return new Uint8Array(await archive.arrayBuffer())
}

const findLanguage = (path: string) =>
  languages.find(
    language =>
      path
        .split('/')
        .at(-1)
        ?.replace(/\.[a-z]+$/, '') === language,
  )

/** Returns only new or changed texts, because all 19 tables would fill a browser's storage. */
export async function readNewerTexts(
  archive: Uint8Array,
): Promise<Partial<Record<Language, Texts>>> {
  const { strFromU8, unzipSync } = await import('fflate')
  const files = unzipSync(archive, { filter: file => findLanguage(file.name) !== undefined })
  const newer: Partial<Record<Language, Texts>> = {}
  for (const [path, content] of Object.entries(files)) {
    const language = findLanguage(path)!
    const builtIn = (await loadTable(language)).texts
    const entries: [string, unknown][] = Object.entries(JSON.parse(strFromU8(content)))
    newer[language] = Object.fromEntries(
      entries.filter(
        (entry): entry is [string, string] =>
          typeof entry[1] === 'string' && entry[1] !== builtIn[entry[0]],
      ),
    )
  }
  return newer
}

export async function downloadAndUnzipTranslations(): Promise<void> {
  try {
    kvStorage.set(STORED_TEXTS, JSON.stringify(await readNewerTexts(await requestArchive())))
  } catch (error) {
    reportError(error, 'Failed to download and unzip translations')
  }
}

/** Called at launch. The run after this one shows the built-in texts again. */
export function reloadTranslationResources(): void {
  const stored = kvStorage.getString(STORED_TEXTS)
  if (stored === undefined) return
  kvStorage.delete(STORED_TEXTS)
  const newer: Partial<Record<Language, Texts>> = JSON.parse(stored)
  for (const language of languages) mergeTexts(language, newer[language] ?? {})
}
