import type { KeyboardEvent } from 'react'
import { t } from '#/localization/translation'
import type { MoveControlProps } from './move-control-props'

const steps: Record<string, -1 | 1> = { ArrowUp: -1, ArrowDown: 1 }
/** After this many frames, a row has reached its new place. */
const SLIDE = 30

function keepInView(control: HTMLElement, frames: number): void {
  if (frames === 0 || document.activeElement !== control) return
  control.scrollIntoView({ block: 'nearest' })
  requestAnimationFrame(() => keepInView(control, frames - 1))
}

/** Moves a row without dragging: by arrow keys here, by screen reader gestures in native apps. */
export function MoveControl({ label, onMove, children }: MoveControlProps) {
  function onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const step = steps[event.key]
    if (!step) return
    event.preventDefault()
    onMove(step)
    keepInView(event.currentTarget, SLIDE)
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: it is dragged, never pressed
    <div
      role="button"
      tabIndex={0}
      aria-label={label}
      aria-description={t('COMMON_SORTABLE_HINT')}
      onKeyDown={onKeyDown}
      style={{
        cursor: 'grab',
        borderRadius: 8,
        scrollMarginBlock: 64,
        // Otherwise, a finger on it could scroll the page.
        touchAction: 'none',
      }}
    >
      {children}
    </div>
  )
}
