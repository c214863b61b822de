const buzz = (milliseconds: number): void => {
  globalThis.navigator?.vibrate?.(milliseconds)
}

/** A light tap under the finger. */
export const impactLight = (): void => buzz(10)

export const vibrate = (): void => buzz(400)
