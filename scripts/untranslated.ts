/** `npm run untranslated` lists texts that some languages lack, and fails if there are any. */
import { Language } from '#/domain/language'
import { loadTable } from '#/localization/tables'

async function main(): Promise<void> {
  const tables = await Promise.all(
    Object.values(Language).map(async language => ({ language, ...(await loadTable(language)) })),
  )
  const { texts: english } = await loadTable(Language.EN)
  // English is the reference: a key that only another language has is not listed. A key counts as
  // translated if it exists, whatever its text is.
  const missing = Object.entries(english).flatMap(([key, text]) => {
    const languages = tables.flatMap(({ language, texts }) => (key in texts ? [] : language))
    return languages.length ? `${key}: ${JSON.stringify(text)}\n  ${languages.join(' ')}` : []
  })
  for (const line of missing) console.log(line)
  console.log(
    missing.length ? `${missing.length} to translate` : 'Every text is in every language.',
  )
  // Sets the code instead of exiting, so that the output is written completely.
  if (missing.length) process.exitCode = 1
}

main()
