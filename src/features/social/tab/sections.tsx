/*
 * Supplies people to PeerSection from two sources. A curated section gets a loader chosen by
 * variant, viewer and language, and the friend section reads the following suggestions, which a
 * search of the phone's contacts can extend. Each hands over its data together with a prompt for
 * what is still needed: a profile update when no loader exists, or access to contacts.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet } from 'react-native'
import type { UserProfile } from '#/domain/people/user-profile'
import { Mascot } from '#/features/settings/parts'
import { getCuratedList } from '#/features/social/find/curated-lists'
import { askToReadContacts } from '#/features/social/find/suggestion-modals'
import { useFollowingSuggestion } from '#/features/social/find/use-following-suggestion'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { PeerCurationListVariant } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { OutlineButton } from '#/ui/buttons'
import { gray20, gray60, gray80 } from '#/ui/colors'
import { Loading } from '#/ui/screen/loaded'
import { MascotPage } from '#/ui/screen/mascot-page'
import { useLoad, useRefreshOnReturn } from '#/ui/screen/use-load'
import { Headline5, Paragraph2 } from '#/ui/typography'
import { PeerSection } from './peer-section'

function openSurvey(): void {
  trackEvent({ eventName: EventNames.press_peer_curation_info_input })
  navigateTo(RouteName.RequestInfo)
}

const ProfilePrompt = () => (
  <MascotPage
    mascot={<Mascot picture="pelkoSurveyModalIcon2x" width={72} />}
    button={{
      label: t('PEER_CURATION_CARD_LIST_UPDATE_PROFILE_BUTTON_LABEL'),
      onPress: openSurvey,
    }}
  >
    <Paragraph2 color={gray60} textAlign="center">
      {t('PEER_CURATION_CARD_LIST_RECOMMEND_FRIENDS')}
    </Paragraph2>
  </MascotPage>
)

export function CuratedSection(props: { variant: PeerCurationListVariant; viewer: UserProfile }) {
  // Reading the language from the atom renders the section again after a change of language, so
  // the list is then chosen anew.
  const { key, load } = getCuratedList(props.variant, props.viewer, useAtomValue(languageAtom))
  // Without a loader, the optional chain gives undefined and the section gets an empty array
  // instead of an error. The same missing loader turns the profile prompt on below; otherwise the
  // prompt is false.
  const data = useLoad(key, async () => (await load?.({}))?.users ?? [])
  return <PeerSection {...props} data={data} prompt={!load && <ProfilePrompt />} />
}

export function FriendSection({ viewer }: { viewer: UserProfile }) {
  const { suggestions, isLoadingSuggestions, searchContacts } = useFollowingSuggestion(
    viewer.userUid,
  )
  // The screen with the complete list can change the suggestions.
  useRefreshOnReturn(suggestions.refresh)
  // The contacts button waits until the suggestions have loaded. Its press does not search
  // directly: askToReadContacts receives the search as a callback.
  const prompt = isLoadingSuggestions ? (
    <Loading />
  ) : (
    <OutlineButton
      borderColor={gray20}
      onPress={() => askToReadContacts(searchContacts)}
      style={styles.sync}
    >
      <Headline5 color={gray80} textAlign="center">
        {t('PEER_CURATION_CARD_LIST_SYNC_CONTACTS_AND_SEARCH_FRIENDS')}
      </Headline5>
    </OutlineButton>
  )
  return (
    <PeerSection
      variant={PeerCurationListVariant.Friend}
      viewer={viewer}
      data={suggestions}
      prompt={prompt}
    />
  )
}

const styles = StyleSheet.create({ sync: { marginHorizontal: 20 } })
