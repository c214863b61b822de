import { StyleSheet } from 'react-native'
import { t } from '#/localization/translation'
import { gray70 } from '#/ui/colors'
import { Paragraph4 } from '#/ui/typography'

/** Says that the data comes from the local cache and may be incomplete. */
export const UnconfirmedNotice = ({ isConfirmed }: { isConfirmed: boolean | undefined }) =>
  isConfirmed === false && (
    <Paragraph4 role="status" color={gray70} textAlign="center" style={styles.notice}>
      {t('STATISTICS_UNCONFIRMED_NOTICE')}
    </Paragraph4>
  )

const styles = StyleSheet.create({ notice: { paddingBottom: 8, paddingHorizontal: 20 } })
