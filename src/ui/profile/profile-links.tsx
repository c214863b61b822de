import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { getInstagramLink } from '#/assets/links'
import { t } from '#/localization/translation'
import { gray70, gray80 } from '#/ui/colors'
import { InstagramIcon, LinkIcon } from '#/ui/icons/later'
import { Touchable } from '#/ui/touchable'
import { Paragraph3 } from '#/ui/typography'

const LINK_COLOR = '#0083E2'

export interface ProfileUrls {
  /** An Instagram user id. */
  instagram?: string | null
  externalUrl?: string | null
}

interface ProfileLinksProps {
  urls: ProfileUrls
  readonly: boolean
  onPressInstagramUrl?(): void
  onPressExternalUrl?(): void
}

interface LinkLineProps {
  icon: ReactNode
  address: string
  onPress?(): void
}

const LinkLine = ({ icon, address, onPress }: LinkLineProps) => (
  <Touchable role="link" onPress={onPress} style={styles.line}>
    {icon}
    <Paragraph3 color={LINK_COLOR} numberOfLines={1} style={styles.address}>
      {address}
    </Paragraph3>
  </Touchable>
)

export function ProfileLinks({
  urls: { instagram, externalUrl },
  readonly,
  onPressInstagramUrl,
  onPressExternalUrl,
}: ProfileLinksProps) {
  if (readonly && !instagram && !externalUrl) return null
  const instagramIcon = <InstagramIcon width={16} height={16} fillColor={gray80} />
  return (
    <View style={styles.section}>
      {!!instagram && (
        <LinkLine
          icon={instagramIcon}
          address={getInstagramLink(instagram)}
          onPress={onPressInstagramUrl}
        />
      )}
      {!instagram && !readonly && (
        <View style={styles.line}>
          {instagramIcon}
          <Paragraph3 color={gray70} style={styles.address}>
            {t('PROFILE_INSTAGRAM_ID_NOTICE_MESSAGE')}
          </Paragraph3>
        </View>
      )}
      {!!externalUrl && (
        <LinkLine
          icon={<LinkIcon width={16} height={16} fillColor={gray80} />}
          address={externalUrl}
          onPress={onPressExternalUrl}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  section: { marginTop: 12, gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  address: { flexShrink: 1 },
})
