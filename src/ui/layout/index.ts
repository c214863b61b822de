export { Accordion, ArrowType } from './accordion'
export { ProgressBar } from './progress-bar'
export { HorizontalLine, HorizontalSpacer, VerticalLine, VerticalSpacer } from './spacers'
