/** What the bundler makes of a packaged picture or video: a handle that image and video views take. */
declare module '*.png' {
  const file: number
  export default file
}
declare module '*.jpg' {
  const file: number
  export default file
}
declare module '*.mp4' {
  const file: number
  export default file
}
