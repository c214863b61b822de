/** The system leads a screen reader to a new screen, and back. */
export function catchFocus(): void {}
