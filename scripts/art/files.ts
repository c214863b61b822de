/*
 * Joins the drawn pictures and the captures into one list of files.
 */
import { appIcons } from '#art/app-icon'
import { captures, localized } from '#art/captures'
import { fileNameOf } from '#art/file-names'
import { manifest } from '#art/manifest'

export const resources = 'src/assets/resources'

/**
 * The key becomes both the table and the folder, as in `images/common/`.
 */
export const drawings = Object.entries({ common: manifest, app: appIcons }).flatMap(
  ([table, pictures]) =>
    Object.entries(pictures).map(([name, picture]) => ({
      table,
      name,
      picture,
      file: `images/${table}/${fileNameOf(name)}`,
    })),
)

/**
 * These paths are relative to `resources`.
 */
export const allFiles = [...drawings, ...captures, ...localized].map(({ file }) => file)
