import { readFileSync } from 'node:fs'
import { type Picture, picture } from './picture'

const themes = {
  light: { ground: '#DDFBEA', body: '#2E3033', screen: '#FFFFFF', text: '#191B1D' },
  dark: { ground: '#1F2A25', body: '#000000', screen: '#1C1D1F', text: '#EDEFF0' },
}

/**
 * One of the app's own screens on a phone that goes on below the picture. The screens lie in
 * art/screens; `npx tsx scripts/art/capture.ts` takes them anew.
 */
export const onPhone = (name: string, theme: keyof typeof themes): Picture => {
  const { ground, body, screen, text } = themes[theme]
  const shot = readFileSync(`art/screens/${name}-${theme}.png`, 'base64')
  return picture(
    312,
    369,
    {
      viewBox: '0 0 312 369',
      body: `<rect width="312" height="369" fill="${ground}"/>
        <rect x="26" y="22" width="260" height="400" rx="36" fill="${body}"/>
        <rect x="33" y="29" width="246" height="400" rx="29" fill="${screen}"/>
        <rect x="130" y="37" width="52" height="13" rx="6.5" fill="${text}"/>
        <image x="33" y="56" width="246" height="313" preserveAspectRatio="xMidYMin slice" href="data:image/png;base64,${shot}"/>`,
    },
    2,
  )
}
