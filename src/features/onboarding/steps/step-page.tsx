/*
 * Lays out a questionnaire step: an optional lead, the title and the content rise in together,
 * while the button stays in the page's footer. The window's height decides how generous the gaps
 * are.
 */
import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { gray60, gray100 } from '#/ui/colors'
import { Page } from '#/ui/screen/page'
import { Body16Medium, Heading26Bold } from '#/ui/text-presets'
import { windowHeightAtom } from '#/ui/window-size'
import { Rise } from './rise'
import { StepFooter } from './step-button'

/**
 * Compared with the window's height: 667 counts as short, 700 does not.
 */
const SHORT_SCREEN = 700

/** On short screens the gaps shrink, so that people scroll less. */
export const useIsShortScreen = (): boolean => useAtomValue(windowHeightAtom) < SHORT_SCREEN

interface StepPageProps {
  title: string
  /** A grey line above the title. */
  lead?: string
  /**
   * Left out where tapping an answer already moves on; the page then has no footer at all.
   */
  button?: ReactNode
  /** Lets a picture behind the page show through. */
  isTransparent?: boolean
  children: ReactNode
}

export function StepPage({ title, lead, button, isTransparent, children }: StepPageProps) {
  // Used twice, above the content and below the title, so a short screen saves 40 pixels in total.
  const gap = useIsShortScreen() ? 20 : 40
  return (
    <Page
      color={isTransparent ? 'transparent' : undefined}
      footer={button && <StepFooter>{button}</StepFooter>}
      style={{ paddingTop: gap }}
    >
      <Rise>
        {!!lead && (
          <Body16Medium color={gray60} style={styles.lead}>
            {lead}
          </Body16Medium>
        )}
        <Heading26Bold role="heading" aria-level={1} color={gray100} style={{ marginBottom: gap }}>
          {title}
        </Heading26Bold>
        {children}
      </Rise>
    </Page>
  )
}

const styles = StyleSheet.create({ lead: { marginBottom: 12 } })
