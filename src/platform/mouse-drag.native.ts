export const watchMouseDrags = (_view: unknown, _onDragEnd?: (distance: number) => void) => () => {}
