/** The system moves screen readers to a new screen and back. */
export function catchFocus(): void {}
