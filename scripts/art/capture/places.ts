import type { Locator } from '@playwright/test'
import type { Box } from './frames'

export async function findBox(target: Locator): Promise<Box> {
  await target.waitFor()
  return (await target.boundingBox())!
}

/** Scrolls the target's list until the top of the target is at `y`. */
export const scrollTo = (target: Locator, y: number): Promise<void> =>
  target.evaluate((element, top) => {
    let list = element.parentElement!
    while (!/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement!
    list.scrollTop += element.getBoundingClientRect().top - top
  }, y)
