package app.dayvantor.soundalarm

import android.app.NotificationManager
import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.os.Build
import java.time.Duration
import java.time.Instant
import java.time.ZoneId
import org.json.JSONObject

/** The cloud sends late reminders for this long. Later, the ordinary notification is enough. */
private val LATEST = Duration.ofMinutes(15)

/**
 * Rings a sound alarm as soon as its message arrives, even if the app is not running, and without
 * its JavaScript. The messaging library receives the same message and shows its notification.
 */
class ReminderReceiver : BroadcastReceiver() {
  override fun onReceive(context: Context, intent: Intent) {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.S) return
    // Other messages can lack these fields.
    val extra = runCatching { JSONObject(intent.getStringExtra("extra").orEmpty()) }.getOrNull() ?: return
    if (!extra.optBoolean("isSoundAlarm")) return
    // People who have blocked the app's notifications do not want alarms either.
    if (!context.getSystemService(NotificationManager::class.java).areNotificationsEnabled()) return

    val moment = Instant.ofEpochMilli(extra.optLong("ringsAt"))
    // On a device whose clock is behind, the moment is in the future.
    if (Duration.between(moment, Instant.now()).abs() > LATEST) return
    val time = moment.atZone(ZoneId.systemDefault()).toLocalTime().toString()
    Alarm(extra.optString("title"), time, extra.optString("stopLabel")).ring(context, ::goAsync)
  }
}
