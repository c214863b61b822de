/*
 * Shows a status line for unconfirmed data and repeats a cycle of waiting and refreshing until the
 * data is confirmed.
 */
import { useEffect, useEffectEvent } from 'react'
import { StyleSheet } from 'react-native'
import { untilCloudAnswers } from '#/data/answers'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { gray70 } from '#/ui/colors'
import type { Load } from '#/ui/screen/use-load'
import { Paragraph4 } from '#/ui/typography'

/** Says that what shows is only what the phone had, and loads again once the cloud answers. */
export function UnconfirmedNotice({ data }: { data: Load<{ isConfirmed: boolean }> }) {
  // The strict comparison hides the notice before the first value arrives, when the chain gives
  // undefined.
  const isUnconfirmed = data.value?.isConfirmed === false
  // A refresh that ends unconfirmed makes this true again, which starts the next wait.
  const isWaiting = isUnconfirmed && !data.isRefreshing
  const refresh = useEffectEvent(data.refresh)
  useEffect(() => {
    if (!isWaiting) return
    // The promise cannot be cancelled, so this flag keeps a late answer from refreshing after
    // cleanup.
    let isWanted = true
    inBackground(untilCloudAnswers().then(() => isWanted && refresh()))
    return () => {
      isWanted = false
    }
  }, [isWaiting])

  return (
    isUnconfirmed && (
      <Paragraph4 role="status" color={gray70} textAlign="center" style={styles.notice}>
        {t('STATISTICS_UNCONFIRMED_NOTICE')}
      </Paragraph4>
    )
  )
}

const styles = StyleSheet.create({ notice: { paddingBottom: 8, paddingHorizontal: 20 } })
