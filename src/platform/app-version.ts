/** The version in a browser, equal to that in app.config.js. Phones use their build's version. */
export const webAppVersion = '1.0'
