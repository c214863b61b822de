import { onNextFrame } from './schedule'

const GROUPS = '[role=radiogroup], [role=tablist]'
const CHOICES = '[role=radio], [role=tab]'

const steps: Record<string, number> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 }

const listChoices = (group: Element) => [...group.querySelectorAll<HTMLElement>(CHOICES)]

/** The Tab key stops only once in a group that has a focused or selected element. */
function placeStops(): void {
  for (const group of document.querySelectorAll(GROUPS)) {
    const choices = listChoices(group)
    const stop =
      choices.find(choice => choice === document.activeElement) ??
      choices.find(({ ariaChecked, ariaSelected }) => (ariaChecked ?? ariaSelected) === 'true')
    for (const choice of choices) choice.tabIndex = !stop || choice === stop ? 0 : -1
  }
}

/** Browsers scroll to hidden elements, but not to those that are partly visible. */
const showWhole = () =>
  document.activeElement?.scrollIntoView({ block: 'nearest', inline: 'nearest' })

/** Arrow keys only move the focus, since a selection can turn a page or restart the app. */
function followArrow(event: KeyboardEvent): void {
  const step = steps[event.key]
  const choice = (event.target as Element).closest<HTMLElement>(CHOICES)
  const group = choice?.closest(GROUPS)
  if (!step || !group || event.altKey || event.ctrlKey || event.metaKey) return
  event.preventDefault()
  const choices = listChoices(group)
  choices.at((choices.indexOf(choice!) + step) % choices.length)?.focus()
  showWhole()
}

document.addEventListener(
  'keydown',
  event => {
    if (event.key !== 'Tab') return followArrow(event)
    placeStops()
    // By then, the focus has moved.
    onNextFrame(showWhole)
  },
  true,
)
