/** A picture that the page holds is shown again without asking the server, and so without a network. */
const held = new Map<string, HTMLImageElement>()

/** A picture of the app, as the bundler's modules name it. */
export const holdPicture = (picture: number): Promise<unknown> =>
  new Promise((onload, onerror) => {
    const { uri: src } = picture as unknown as { uri: string }
    held.set(src, Object.assign(new Image(), { onload, onerror, src }))
  })
