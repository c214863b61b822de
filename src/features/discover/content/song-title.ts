/** In its own file, so that the feed does not load the lyrics. */
export const SONG_TITLE = '🎵 Dayvantor의 노래를 들어봐요'
