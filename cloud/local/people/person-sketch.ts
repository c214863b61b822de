import type { LifeSketch } from '#cloud/local/lives'
import type { ProfileChanges } from '#cloud/local/lives/profile'
import type { Face } from './portraits'

/** An invented person. */
export interface PersonSketch extends Omit<LifeSketch, 'profile'> {
  /** Also their search name. */
  id: string
  profile: ProfileChanges
  birthYear: number
  /** Others can find them by this number in their contacts. */
  mobile?: string
  /** Default: their initial. */
  face?: Face
}
