export function watchMouseDrags(_view: unknown, _onDragEnd?: (distance: number) => void): void {}
