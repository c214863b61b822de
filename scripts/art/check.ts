// Lists what is still shown by a stand-in, and fails when a picture or video has no file.
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { fileNameOf } from '#art/file-names'
import { manifest } from '#art/manifest'
import { videos } from '#art/videos'

const resources = 'src/assets/resources'

const entries = [
  ...Object.entries(manifest).flatMap(([folder, pictures]) =>
    Object.entries(pictures).map(([name, { final }]) => ({
      name: `${folder}/${name}`,
      file: join(resources, 'images', folder, fileNameOf(name)),
      final,
    })),
  ),
  ...Object.entries(videos).flatMap(([folder, table]) =>
    Object.entries(table).map(([name, { file, final }]) => ({
      name: `${folder}/${name}`,
      file: join(resources, 'videos', folder, `${file}.mp4`),
      final,
    })),
  ),
]

const standIns = entries.filter(({ final }) => !final)
const missing = entries.filter(({ file }) => !existsSync(file))

for (const { name } of standIns) console.log(`to come: ${name}`)
for (const { name, file } of missing) console.error(`no file: ${name} (${file})`)
console.log(
  `${entries.length - standIns.length} final, ${standIns.length} to come, ${missing.length} missing`,
)
process.exitCode = missing.length ? 1 : 0
