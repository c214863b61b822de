import type { ReactNode } from 'react'

export interface MoveControlProps {
  /** The row's title and position. */
  label: string
  onMove(step: -1 | 1): void
  /** A touch drags the row immediately and never scrolls. */
  takesTouches: boolean
  children: ReactNode
}
