package app.dayvantor.soundalarm

import android.content.Context
import android.content.Intent
import android.net.Uri
import android.provider.Settings
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Handles the permission for sound alarms, for `src/platform/sound-alarm.native.ts`. */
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
  }
}
