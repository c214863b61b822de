/** Generates the Xcode and Android Studio projects outside the checkout and inspects them. */
import { execFile, execFileSync } from 'node:child_process'
import { cpSync, existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { promisify } from 'node:util'
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import { Language } from '#/domain/language'
import permissionTexts from '#/localization/permission-texts.json'
import { PUSH_CHANNEL } from '#/platform/push-channel'

const TIMEOUT = 240_000
const INFO_PLIST = 'ios/Dayvantor/Info.plist'
const IOS_SERVICES = 'ios/Dayvantor/GoogleService-Info.plist'
const MANIFEST = 'android/app/src/main/AndroidManifest.xml'
const ANDROID_SERVICES = 'android/app/google-services.json'

const folders: string[] = []
afterAll(() => {
  for (const folder of folders) rmSync(folder, { recursive: true })
})

/** Returns the projects' folder and a function that reads its files. */
async function prebuild(settings: Record<string, string>) {
  const folder = mkdtempSync(join(tmpdir(), 'dayvantor-prebuild-'))
  folders.push(folder)
  for (const file of ['app.config.js', 'react-native.config.js', 'package.json', 'firebase.json'])
    if (existsSync(file)) cpSync(file, join(folder, file))
  for (const linked of ['node_modules', 'src', 'modules'])
    symlinkSync(resolve(linked), join(folder, linked))
  const { PATH, HOME } = process.env
  await promisify(execFile)(
    process.execPath,
    [resolve('node_modules/expo/bin/cli'), 'prebuild', '--no-install'],
    {
      cwd: folder,
      env: {
        PATH,
        HOME,
        NODE_ENV: 'production',
        CI: '1',
        EXPO_OFFLINE: '1',
        EXPO_NO_TELEMETRY: '1',
        ...settings,
      },
    },
  )
  return { folder, read: (file: string) => readFileSync(join(folder, file), 'utf8') }
}

const valueIn = (plist: string, key: string) =>
  plist.match(new RegExp(`<key>${key}</key>\\s*<string>([^<]*)`))?.[1]

describe('a build for the local cloud, without any key', () => {
  let folder: string
  let read: (file: string) => string
  beforeAll(async () => {
    const settings = { EXPO_PUBLIC_PROJECT_ID: 'dayvantor-1a', EXPO_PUBLIC_LOCAL_CLOUD: '{}' }
    ;({ folder, read } = await prebuild(settings))
  }, TIMEOUT)

  test('configures the native cloud client with ids in the format that it accepts', () => {
    const services = read(IOS_SERVICES)
    expect(valueIn(services, 'PROJECT_ID')).toBe('dayvantor-1a')
    expect(valueIn(services, 'GOOGLE_APP_ID')).toMatch(/^1:\d+:ios:[0-9a-f]+$/)
    expect(valueIn(services, 'API_KEY')).toMatch(/^A[\w-]{38}$/)
    expect(read('ios/Dayvantor/AppDelegate.swift')).toContain('FirebaseApp.configure()')

    const { project_info, client } = JSON.parse(read(ANDROID_SERVICES))
    expect(project_info.project_id).toBe('dayvantor-1a')
    const gradle = read('android/app/build.gradle')
    expect(gradle).toContain('com.google.gms.google-services')
    expect(gradle).toContain(`'${client[0].client_info.android_client_info.package_name}'`)
  })

  test("iOS can read the cloud client's settings, and starts in a scene", () => {
    // The client's build phase pastes the whole file between single quotes.
    expect(read('firebase.json')).not.toContain("'")
    // Without a scene, an app built with Xcode 27 crashes at its start.
    expect(read(INFO_PLIST)).toContain('<string>EXExpoAppSceneDelegate</string>')
    expect(read('ios/Dayvantor/AppDelegate.swift')).toContain('ExpoReactNativeFactoryProvider')
  })

  test('iOS has a text for each permission in each language, and no others', () => {
    const asked = read(INFO_PLIST).match(/NS\w+UsageDescription/g)!
    // Apple rejects apps without these, because some packages could use the camera or microphone.
    for (const name of ['UserTracking', 'Camera', 'Microphone'])
      expect(asked).toContain(`NS${name}UsageDescription`)
    expect(asked.sort()).toEqual(Object.keys(permissionTexts.en).sort())
    for (const language of Object.values(Language)) {
      expect(read(INFO_PLIST)).toContain(`<string>${language}</string>`)
      const texts = read(`ios/Dayvantor/Supporting/${language}.lproj/InfoPlist.strings`)
      for (const key of asked) expect(texts, language).toContain(key)
    }
  })

  test('the iOS lock screen can show the timer', () => {
    expect(read(INFO_PLIST)).toMatch(/<key>NSSupportsLiveActivities<\/key>\s*<true\/>/)
    expect(read('ios/ExpoWidgetsTarget/index.swift')).toContain('WidgetLiveActivity()')
  })

  test('Android requests only the permissions that the app uses', () => {
    const declared = read(MANIFEST)
      .match(/<uses-permission [^>]*>/g)!
      .filter(element => !element.includes('tools:node="remove"'))
      .map(element => element.match(/permission\.(\w+)/)![1])
    expect(declared.sort()).toEqual([
      'AD_ID',
      'INTERNET',
      'MODIFY_AUDIO_SETTINGS',
      'READ_CONTACTS',
      'READ_EXTERNAL_STORAGE',
      'SCHEDULE_EXACT_ALARM',
      'SYSTEM_ALERT_WINDOW',
      'VIBRATE',
      'WRITE_EXTERNAL_STORAGE',
    ])
  })

  test('Android includes the sound alarm, with its permissions and message receiver', () => {
    expect(read('android/settings.gradle')).toContain('expoAutolinking.useExpoModules()')
    // Gradle runs the same command.
    const autolinking = [resolve('node_modules/expo/bin/autolinking'), 'resolve']
    const answer = execFileSync(
      process.execPath,
      [...autolinking, '--platform', 'android', '--json'],
      { cwd: join(folder, 'android'), encoding: 'utf8' },
    )
    const module = JSON.parse(answer).modules.find(
      ({ packageName }: { packageName: string }) => packageName === 'sound-alarm',
    )
    const [{ sourceDir, modules }] = module.projects
    expect(modules).toMatchObject([{ classifier: 'app.dayvantor.soundalarm.SoundAlarmModule' }])
    const manifest = readFileSync(join(sourceDir, 'src/main/AndroidManifest.xml'), 'utf8')
    const refused = read(MANIFEST)
      .match(/<uses-permission [^>]*tools:node="remove"[^>]*>/g)!
      .join()
    for (const [permission] of manifest.matchAll(/android\.permission\.\w+/g))
      expect(refused).not.toContain(permission)

    // The alarm receives the same messages as the cloud's client.
    const client = 'node_modules/@react-native-firebase/messaging/android/src/main'
    const [ours, theirs] = [manifest, readFileSync(`${client}/AndroidManifest.xml`, 'utf8')].map(
      text => text.match(/<receiver.*<\/receiver>/s)![0],
    )
    for (const pattern of [
      /<action [^>]*>/,
      /android:permission="[^"]+"/,
      /android:exported="\w+"/,
    ])
      expect(ours!.match(pattern)![0].replace(' />', '/>')).toBe(
        theirs!.match(pattern)![0].replace(' />', '/>'),
      )
    // In the app's process, the alarm's window would keep the client from showing notifications.
    expect(manifest.match(/android:process=":alarm"/g)).toHaveLength(2)
    // The app itself does not start in the alarm's process.
    const start = read('android/app/src/main/java/app/dayvantor/MainApplication.kt')
    expect(start).toMatch(/super\.onCreate\(\)\s+if \(.*":alarm"\)\) return/)
  })

  test('Android measures texts as React Native does', () => {
    const styles = read('android/app/src/main/res/values/styles.xml')
    const theme = styles.match(/<style name="AppTheme".*?<\/style>/s)![0]
    expect(theme).toContain('<item name="android:useBoundsForWidth">false</item>')
  })

  test('push messages arrive with an icon and in their channel', () => {
    expect(read('ios/Dayvantor/Dayvantor.entitlements')).toContain('aps-environment')
    expect(read(MANIFEST)).toContain('firebase.messaging.default_notification_icon')
    const client = JSON.parse(read('firebase.json'))['react-native']
    expect(client.messaging_android_notification_channel_id).toBe(PUSH_CHANNEL)
    // The package's manifest also sets a colour, so ours has to replace it.
    expect(read(MANIFEST)).toMatch(
      /default_notification_color" android:resource="@color\/(\w+)" tools:replace="android:resource"/,
    )
    expect(client).not.toHaveProperty('messaging_android_notification_color')
  })

  test('links no sign-in provider without its key', () => {
    expect(read('ios/Podfile')).toMatch(/use_expo_modules!\(exclude: .*google-signin.*fbsdk/)
    expect(read(MANIFEST)).not.toMatch(/facebook\.sdk|kakao/)
  })

  test('does not check for code updates', () => {
    expect(read(MANIFEST)).toContain('"expo.modules.updates.ENABLED" android:value="false"')
  })
})

describe('a build for a hosted project', () => {
  const hosted = { EXPO_PUBLIC_PROJECT_ID: 'hosted' }

  test('takes its service files, ids and keys from the settings', {
    timeout: TIMEOUT,
  }, async () => {
    const { read } = await prebuild({
      ...hosted,
      IOS_SERVICE_FILE: resolve('tests/phones/hosted/GoogleService-Info.plist'),
      ANDROID_SERVICE_FILE: resolve('tests/phones/hosted/google-services.json'),
      IOS_BUNDLE_ID: 'com.example.habits',
      EXPO_PUBLIC_ANDROID_PACKAGE: 'com.example.habits',
      BUILD_NUMBER: '42',
      UPDATES_URL: 'https://updates.example.com/habits',
      EXPO_PUBLIC_APPLE_KEY: 'com.example.habits.service',
      EXPO_PUBLIC_FACEBOOK_KEY: '123',
      FACEBOOK_CLIENT_TOKEN: 'abc',
      EXPO_PUBLIC_GOOGLE_KEY: 'web.apps.googleusercontent.com',
      EXPO_PUBLIC_GOOGLE_IOS_KEY: 'ios.apps.googleusercontent.com',
      EXPO_PUBLIC_KAKAO_KEY: '456',
      EXPO_PUBLIC_LINE_KEY: '789',
    })
    for (const scheme of ['com.googleusercontent.apps.ios', 'fb123', 'kakao456', 'line3rdp'])
      expect(read(INFO_PLIST)).toContain(scheme)
    expect(read('ios/Podfile')).toContain('use_expo_modules!(exclude: [])')
    // Two of these packages share Google's libraries, so both must get them from CocoaPods.
    expect(read('ios/Podfile')).toMatch(/^\$RNFirebaseDisableSPM = true$.*^target /ms)
    expect(read('ios/Podfile')).not.toContain('$RNGoogleSignin')
    expect(read('ios/Podfile')).toMatch(/^\$FirebaseSDKVersion = .*^target /ms)
    expect(read('ios/Podfile.properties.json')).toContain('"ios.useFrameworks": "static"')
    expect(read('ios/Dayvantor/Dayvantor.entitlements')).toContain('applesignin')
    expect(read('android/gradle.properties')).toContain('devrepo.kakao.com')
    expect(valueIn(read(IOS_SERVICES), 'PROJECT_ID')).toBe('hosted')
    expect(JSON.parse(read(ANDROID_SERVICES)).project_info.project_id).toBe('hosted')
    expect(read('ios/Dayvantor/Dayvantor.entitlements')).toContain('group.com.example.habits')
    const gradle = read('android/app/build.gradle')
    expect(gradle).toContain("applicationId 'com.example.habits'")
    expect(gradle).toContain('versionCode 42')
    expect(valueIn(read(INFO_PLIST), 'CFBundleVersion')).toBe('42')
    expect(read('android/gradle.properties')).toContain('MaxMetaspaceSize=2g')
    // The stores reject releases that are signed with the template's key.
    expect(gradle).toMatch(/signingConfigs \{\s+release \{\s+if .*ANDROID_KEYSTORE/)
    expect(gradle).toMatch(/release \{[^}]*signingConfig .*\? signingConfigs\.release/)
    for (const file of [MANIFEST, 'ios/Dayvantor/Supporting/Expo.plist']) {
      expect(read(file)).toContain('https://updates.example.com/habits')
      // Otherwise, a faulty update could only be repaired by a new release in the stores.
      expect(read(file)).toContain('ERROR_RECOVERY_ONLY')
    }
  })

  test('fails without its service files', { timeout: TIMEOUT }, () =>
    expect(prebuild(hosted)).rejects.toThrow(/google-?service/i),
  )
})
