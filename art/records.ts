import { type Pictures, toCome } from './picture'

export const recordsPictures: Pictures = {
  longMemoIcon: toCome(36, 27),
  longMemoIconDark: toCome(36, 27),
  shortMemoIcon: toCome(34, 27),
  shortMemoIconDark: toCome(34, 27),
  todoDelayIcon: toCome(20, 20),
  todoDelayDarkIcon: toCome(20, 20),
  editModalImage: toCome(240, 139),
  eraserEditModalIcon: toCome(72, 72),
  vornaMouseIcon: toCome(30, 30),
  vornaKeyboardIcon: toCome(30, 30),
  plumetEmoji: toCome(30, 30),
  tarselCaffeineEmoji: toCome(30, 30),
  challenge100DaysEmoji: toCome(30, 30),
}
