import type { ReactNode } from 'react'

export interface MoveControlProps {
  /** The row's title and position. */
  label: string
  onMove(step: -1 | 1): void
  children: ReactNode
}
