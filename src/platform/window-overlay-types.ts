import type { ReactNode } from 'react'

export interface WindowOverlayProps {
  /** A screen reader finds nothing but the children. */
  isModal: boolean
  children: ReactNode
}
