/** Of the card and of its article. Apart from `song.ts`, so that the feed loads no lyrics. */
export const SONG_TITLE = '🎵 Dayvantor의 노래를 들어봐요'
