import { type Pictures, toCome } from './picture'

export const alarmPictures: Pictures = {
  pushImageOn: toCome(112, 200),
  pushImageOnDark: toCome(112, 200),
  pushImageOff: toCome(112, 200),
  pushImageOffDark: toCome(112, 200),
  soundImageOn: toCome(112, 200),
  soundImageOnDark: toCome(112, 200),
  soundImageOff: toCome(112, 200),
  soundImageOffDark: toCome(112, 200),
  pushIcon: toCome(20, 20),
}
