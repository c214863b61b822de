export const serveMouseAndKeys = (): void => {}
