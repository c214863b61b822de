export function setInert(_view: unknown, _isInert: boolean): void {}
