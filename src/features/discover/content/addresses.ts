/** External links. A card or button is hidden if its URL is not set. */
export const addresses = {
  lifestyleTest: process.env.EXPO_PUBLIC_LIFESTYLE_TEST_URL,
  selfCareTest: process.env.EXPO_PUBLIC_SELF_CARE_TEST_URL,
  ghostTest: process.env.EXPO_PUBLIC_GHOST_TEST_URL,
  creatorForm: process.env.EXPO_PUBLIC_CREATOR_FORM_URL,
  songVideo: process.env.EXPO_PUBLIC_SONG_VIDEO_URL,
  songAtVarneo: process.env.EXPO_PUBLIC_SONG_VARNEO_URL,
  songAtOstrel: process.env.EXPO_PUBLIC_SONG_OSTREL_URL,
}
