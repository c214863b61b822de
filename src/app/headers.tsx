/** Which header each route has and how it is presented. */
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack'
import { Platform, View } from 'react-native'
import { getFontFamily } from '#/domain/font-family'
import type { Language } from '#/domain/language'
import { t, translate } from '#/localization/translation'
import { getWindowSize } from '#/platform/window'
import { RouteName } from '#/services/routes'
import { HeaderGoBackButton } from '#/ui/buttons'
import { gray90, white } from '#/ui/colors'
import { fontFace } from '#/ui/font-face'

/** A browser's tab shows the title all the same: such a screen may set one of its own. */
const hidden: NativeStackNavigationOptions = { headerShown: false, title: '' }
const untitled: NativeStackNavigationOptions = { title: '' }
const flat: NativeStackNavigationOptions = { headerShadowVisible: false }
const noSwipeBack: NativeStackNavigationOptions = { gestureEnabled: false }
const overlay: NativeStackNavigationOptions = {
  ...hidden,
  presentation: 'transparentModal',
  contentStyle: { backgroundColor: 'transparent' },
}

/** What a route changes in the standard header: its name as title, and a way back. */
const differences: Record<string, NativeStackNavigationOptions | undefined> = {
  [RouteName.Intro]: hidden,
  [RouteName.IntroSignIn]: { ...untitled, ...flat },
  [RouteName.Main]: hidden,
  [RouteName.CustomRetrospect]: noSwipeBack,
  [RouteName.RoutineForm]: untitled,
  [RouteName.TodoForm]: untitled,
  [RouteName.RoutineGroupForm]: untitled,
  [RouteName.RoutineStatistics]: untitled,
  [RouteName.DailyRetrospectList]: untitled,
  [RouteName.PeerHomeScreen]: untitled,
  [RouteName.PeerSearch]: { headerShown: false },
  [RouteName.RequestAlarmPermission]: noSwipeBack,
  [RouteName.TodoQuickFormModal]: overlay,
  [RouteName.OrganizeItem]: { ...noSwipeBack, ...flat },
  [RouteName.AddNewRoutineBottomModal]: overlay,
  [RouteName.RoutineGroupGuide]: { ...untitled, ...flat },
  [RouteName.FromCellGreenLightStreak]: hidden,
  [RouteName.HomeBadgeGreenLightStreak]: { ...untitled, ...flat },
  [RouteName.StreakShieldInfo]: hidden,
  [RouteName.RoutineGroupRunner]: hidden,
  [RouteName.RecommendRoutineInfo]: hidden,
  [RouteName.RequestInfo]: { ...hidden, ...noSwipeBack },
  [RouteName.SelectJob]: noSwipeBack,
  [RouteName.RoutineReorganization]: noSwipeBack,
  [RouteName.SignIn]: { ...untitled, ...flat },
  [RouteName.CounselOnboardingIntro]: { ...hidden, ...noSwipeBack },
  [RouteName.CounselOnboardingQuestion]: { ...untitled, ...flat },
  [RouteName.CounselOnboardingTargetQuestion]: { ...untitled, ...flat },
  [RouteName.CounselOnboardingCustom]: hidden,
  [RouteName.ExperimentCounselOnboardingFinal]: { ...hidden, ...noSwipeBack },
  [RouteName.CounselOnboardingComplete]: { ...hidden, ...noSwipeBack },
  [RouteName.CounselOnboardingOngoingRoutine]: { ...untitled, ...flat },
  [RouteName.CounselOnboardingAppealPoint]: { ...untitled, ...flat },
  [RouteName.UserComments]: { ...noSwipeBack, ...flat },
  [RouteName.FindPassword]: untitled,
  [RouteName.SignInWithEmail]: { ...untitled, ...flat },
  [RouteName.SignUp]: untitled,
  [RouteName.SignUpAddingInfo]: untitled,
}

export const isSheet = (name: string): boolean => differences[name] === overlay

/** On phones these keep the system's own back button, which names the way back. */
const signInForms: string[] = [
  RouteName.FindPassword,
  RouteName.SignInWithEmail,
  RouteName.SignUp,
  RouteName.SignUpAddingInfo,
]

interface Screen {
  route: { name: string }
  navigation: { canGoBack(): boolean; goBack(): void }
}

function backOptions(
  { route, navigation }: Screen,
  language: Language,
): NativeStackNavigationOptions {
  if (Platform.OS !== 'web' && signInForms.includes(route.name))
    return { headerBackTitle: t('ROOT_NAVIGATION_LOGIN') }
  return {
    headerLeft: () =>
      navigation.canGoBack() && (
        // Keeps the button from growing up to the title.
        <View key={language}>
          <HeaderGoBackButton onPress={navigation.goBack} />
        </View>
      ),
  }
}

/** The language comes in so that every header follows a switch. */
export const headerOptions =
  (language: Language, isSignedIn: boolean) =>
  (screen: Screen): NativeStackNavigationOptions => {
    const { name } = screen.route
    const font = fontFace(getFontFamily(language), 'Medium')
    // Between a way back and a button the smallest phones have little room.
    const titleSize = getWindowSize().width < 360 && { fontSize: 16 }
    return {
      title: translate(name),
      headerTitleStyle: { ...font, ...titleSize },
      headerBackTitleStyle: font,
      headerTintColor: gray90,
      headerStyle: { backgroundColor: white },
      contentStyle: { backgroundColor: white },
      // A browser takes the iOS way.
      headerTitleAlign: Platform.OS === 'android' ? 'left' : 'center',
      ...backOptions(screen, language),
      ...differences[name],
      ...(name === RouteName.SignIn && !isSignedIn ? hidden : undefined),
    }
  }
