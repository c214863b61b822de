/** The browser's "x.y"; a phone answers with its installed build's. Equal to the one in app.config.js. */
export const webAppVersion = '1.0'
