package app.dayvantor.soundalarm

import android.content.Context
import android.content.Intent
import android.net.Uri
import android.provider.Settings
import expo.modules.kotlin.Promise
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** The loud kind of reminder. `src/platform/sound-alarm.native.ts` calls it, from Android 12 on. */
class SoundAlarmModule : Module() {
  private val context: Context
    get() = checkNotNull(appContext.reactContext)

  override fun definition() = ModuleDefinition {
    Name("SoundAlarm")

    AsyncFunction("checkDrawOverlaysPermission") { Settings.canDrawOverlays(context) }

    Function("navigateToDrawOverlaysPermission") {
      val app = Uri.parse("package:${context.packageName}")
      val page = Intent(Settings.ACTION_MANAGE_OVERLAY_PERMISSION, app)
      context.startActivity(page.addFlags(Intent.FLAG_ACTIVITY_NEW_TASK))
    }

    // Resolves when it rings: until then the caller keeps the phone awake.
    AsyncFunction("playSoundAlarm") { title: String, time: String, _: String, stopLabel: String, promise: Promise ->
      Alarm(title, time, stopLabel).ring(context) { promise.resolve(null) }
    }
  }
}
