const buzz = (milliseconds: number): void => {
  globalThis.navigator?.vibrate?.(milliseconds)
}

export const impactLight = (): void => buzz(10)

export const vibrate = (): void => buzz(400)
