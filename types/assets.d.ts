/** The bundler turns imported pictures and videos into handles for image and video views. */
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
