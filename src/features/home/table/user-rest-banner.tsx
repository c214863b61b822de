/*
 * Shows a panel while the current date falls within the user's rest period, and nothing otherwise.
 * Profile, date and progress flag come from the store, and the language from an atom, so the panel
 * follows changes to any of them. The button leaves the actual work to the parent's callback and
 * merely reflects its progress.
 */
import { useAtomValue } from 'jotai'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { resourceRef } from '#/assets/resources'
import { isRestDay } from '#/domain/lights/daily-light'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { ContainButton } from '#/ui/buttons'
import { gray20, gray60, gray80, LIGHT_COLORS } from '#/ui/colors'
import { Image } from '#/ui/image'
import { Headline4, Paragraph1 } from '#/ui/typography'

interface UserRestBannerProps {
  isLoading: boolean
  onPressFinishUserRestButton(): void
}

/** During a vacation, shows its last day and a button that ends it. */
export function UserRestBanner({ isLoading, onPressFinishUserRestButton }: UserRestBannerProps) {
  const language = useAtomValue(languageAtom)
  // While this is set, the button turns gray, shows a spinner in place of its label and ignores
  // presses.
  const isBusy = useAppSelector(({ user }) => user.restProgress)
  const rest = useAppSelector(({ user }) => user.profile)
  // This is the current date and not the selected one, so browsing to another day does not hide or
  // show the banner.
  const today = useAppSelector(({ home }) => home.currentDate)
  // Stays below the hooks, because React needs the same hooks to run in every render.
  if (isLoading || !rest || !isRestDay(rest, today)) return null

  // Without a finish date the line with the picture is left out, but the button remains, so the
  // rest can still be ended.
  return (
    <View style={styles.banner}>
      {rest.restFinishDate && (
        <View style={styles.line}>
          <Image
            source={resourceRef.current.pelkoRestModalIcon2x}
            contentFit="contain"
            style={styles.mascot}
          />
          <Paragraph1 color={gray80} textAlign="center" style={styles.text}>
            {t('HOME_TABLE_PANEL_RESTING_UNTIL_DATE_TEXT', {
              date: formatLocaleDateString(rest.restFinishDate, 'dateStyle_short', language),
            })}
          </Paragraph1>
        </View>
      )}
      <ContainButton
        aria-busy={isBusy}
        background={isBusy ? gray20 : LIGHT_COLORS.routineGreen40}
        onPress={() => {
          // A second request would replace the first one, whose loading state would then never end.
          if (!isBusy) onPressFinishUserRestButton()
        }}
        style={styles.button}
      >
        {isBusy ? (
          <ActivityIndicator size="small" color={gray60} />
        ) : (
          <Headline4 color={LIGHT_COLORS.oliveGreen100}>
            {t('HOME_TABLE_PANEL_RESTING_FINISH_BUTTON_LABEL')}
          </Headline4>
        )}
      </ContainButton>
    </View>
  )
}

/**
 * `flexShrink` lets a long translation wrap beside the picture, which keeps its fixed size.
 */
const styles = StyleSheet.create({
  banner: { alignItems: 'center', gap: 12, padding: 18 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12 },
  mascot: { width: 59, height: 51 },
  text: { flexShrink: 1 },
  button: { width: '90%' },
})
