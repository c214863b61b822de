/** Pictures in memory can be shown again without a request to the server, even offline. */
const held = new Map<string, HTMLImageElement>()

/** `picture` is an image module from the bundler. */
export const holdPicture = (picture: number): Promise<unknown> =>
  new Promise((onload, onerror) => {
    const { uri: src } = picture as unknown as { uri: string }
    held.set(src, Object.assign(new Image(), { onload, onerror, src }))
  })
