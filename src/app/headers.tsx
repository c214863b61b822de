/** The header and presentation of each route. */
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

/** The empty title keeps the route's name out of the browser tab. Screens can set their own. */
const hidden: NativeStackNavigationOptions = { headerShown: false, title: '' }
const untitled: NativeStackNavigationOptions = { title: '' }
const flat: NativeStackNavigationOptions = { headerShadowVisible: false }
/** For screens with a picture behind the header. */
const clear: NativeStackNavigationOptions = {
  ...untitled,
  headerTransparent: true,
  headerStyle: { backgroundColor: 'transparent' },
}
const noSwipeBack: NativeStackNavigationOptions = { gestureEnabled: false }
const overlay: NativeStackNavigationOptions = {
  ...hidden,
  presentation: 'transparentModal',
  contentStyle: { backgroundColor: 'transparent' },
}

/** Changes to the standard header, which has the route's name as title and a back button. */
const differences: Record<string, NativeStackNavigationOptions | undefined> = {
  [RouteName.Intro]: hidden,
  [RouteName.IntroSignIn]: clear,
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
  [RouteName.SignIn]: clear,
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

/** On phones, these screens keep the system's back button with its label. */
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
    // From iOS 26 on, the glass of their own back button would also cover the headline beside it.
    return { headerBackTitle: t('ROOT_NAVIGATION_LOGIN'), headerLeftBackgroundVisible: false }
  return {
    headerLeft: () =>
      navigation.canGoBack() ? (
        // Prevents the button from stretching to the title.
        <View key={language}>
          <HeaderGoBackButton onPress={navigation.goBack} />
        </View>
      ) : null,
  }
}

/** `language` is a parameter so that all headers update when it changes. */
export const headerOptions =
  (language: Language, isSignedIn: boolean) =>
  (screen: Screen): NativeStackNavigationOptions => {
    const { name } = screen.route
    const font = fontFace(getFontFamily(language), 'Medium')
    // The smallest phones have little space between the header's buttons.
    const titleSize = getWindowSize().width < 360 && { fontSize: 16 }
    return {
      title: translate(name),
      headerTitleStyle: { ...font, ...titleSize },
      headerBackTitleStyle: font,
      headerTintColor: gray90,
      headerStyle: { backgroundColor: white },
      contentStyle: { backgroundColor: white },
      // Browsers use the iOS style.
      headerTitleAlign: Platform.OS === 'android' ? 'left' : 'center',
      ...backOptions(screen, language),
      ...differences[name],
      ...(name === RouteName.SignIn && !isSignedIn ? hidden : undefined),
    }
  }
