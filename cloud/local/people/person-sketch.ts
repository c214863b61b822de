import type { LifeSketch } from '#cloud/local/lives'
import type { ProfileChanges } from '#cloud/local/lives/profile'
import type { Face } from './portraits'

/** Somebody who does not exist. */
export interface PersonSketch extends Omit<LifeSketch, 'profile'> {
  /** Also the name by which others find them. */
  id: string
  profile: ProfileChanges
  birthYear: number
  /** By which they are found among contacts. */
  mobile?: string
  /** Without one they show their initial. */
  face?: Face
}
