/** A user's colour depends on the second in which they signed up, so it never changes. */
const colors = [
  '#B53471',
  '#B53471',
  '#C4E538',
  '#12CBC4',
  '#FDA7DF',
  '#D980FA',
  '#1289A7',
  '#0652DD',
  '#009432',
  '#F17298',
] as const

export const getRandomBackgroundColor = (createdAt?: Date | null): string =>
  colors[(createdAt?.getSeconds() ?? 0) % 10] ?? colors[0]
