// Every drawn picture of the app by name. `npm run art` renders them and writes the tables in src/assets.
import { alarmPictures } from './alarm'
import { backgroundsPictures } from './backgrounds'
import { brandPictures } from './brand'
import { discoverPictures } from './discover'
import { guidesPictures } from './guides'
import { mascotPictures } from './mascot'
import { objectsPictures } from './objects'
import type { Pictures } from './picture'
import { recordsPictures } from './records'
import { stampsPictures } from './stamps'
import { streakPictures } from './streak'

export const manifest: Pictures = {
  ...mascotPictures,
  ...stampsPictures,
  ...streakPictures,
  ...recordsPictures,
  ...alarmPictures,
  ...brandPictures,
  ...objectsPictures,
  ...backgroundsPictures,
  ...guidesPictures,
  ...discoverPictures,
}
