import type { ReactNode } from 'react'

export interface MoveControlProps {
  /** The row's title and its place. */
  label: string
  /** Asks to move the row by one place, up or down. */
  onMove(step: -1 | 1): void
  /** A finger on it drags the row at once, and never scrolls. */
  takesTouches: boolean
  children: ReactNode
}
