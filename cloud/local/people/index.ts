/*
 * Joins four lists of people into one, with the generated crowd at the end.
 */
import { crowd } from './crowd'
import { english } from './english'
import { japanese } from './japanese'
import { korean } from './korean'
import type { PersonSketch } from './person-sketch'

export const people: PersonSketch[] = [...korean, ...english, ...japanese, ...crowd]
