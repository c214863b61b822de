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

/** As long as the cloud makes up for a reminder. Later its ordinary notification is enough. */
private val LATEST = Duration.ofMinutes(15)

/**
 * Lets a loud reminder ring as soon as its message comes, whether the app runs or not, and without its
 * script. The messaging library takes the same message and shows its notification.
 */
class ReminderReceiver : BroadcastReceiver() {
  override fun onReceive(context: Context, intent: Intent) {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.S) return
    // Not every message is one of ours, nor carries what we can read.
    val extra = runCatching { JSONObject(intent.getStringExtra("extra").orEmpty()) }.getOrNull() ?: return
    if (!extra.optBoolean("isSoundAlarm")) return
    // Who has blocked the app's notifications wants the loud ones least of all.
    if (!context.getSystemService(NotificationManager::class.java).areNotificationsEnabled()) return

    val moment = Instant.ofEpochMilli(extra.optLong("ringsAt"))
    // By a clock that is behind it has not come yet.
    if (Duration.between(moment, Instant.now()).abs() > LATEST) return
    val time = moment.atZone(ZoneId.systemDefault()).toLocalTime().toString()
    Alarm(extra.optString("title"), time, extra.optString("stopLabel")).ring(context, ::goAsync)
  }
}
