import type { ReactNode } from 'react'

export interface WindowOverlayProps {
  /** Screen readers can only reach the children. */
  isModal: boolean
  children: ReactNode
}
