package app.dayvantor.soundalarm

import android.app.Activity
import android.content.BroadcastReceiver
import android.content.Context
import android.content.Intent
import android.content.IntentFilter
import android.graphics.Color
import android.media.AudioManager
import android.os.Bundle
import android.os.Handler
import android.os.Looper
import android.text.TextUtils
import android.util.TypedValue
import android.view.Gravity
import android.view.View
import android.view.ViewGroup.LayoutParams.MATCH_PARENT
import android.view.ViewGroup.LayoutParams.WRAP_CONTENT
import android.view.WindowManager
import android.widget.Button
import android.widget.LinearLayout
import android.widget.TextView

private val BACKGROUND = Color.parseColor("#1C1D1F")
private val GREEN = Color.parseColor("#23B76D")

/** Fills even a locked screen. Rings until its button, Back, Home or the power key is pressed. */
class AlarmActivity : Activity() {
  private lateinit var ringer: Ringer
  private lateinit var time: TextView
  private lateinit var titles: TextView
  private lateinit var button: Button
  private val end = Handler(Looper.getMainLooper())

  private val powerKey = object : BroadcastReceiver() {
    override fun onReceive(context: Context, intent: Intent) = finish()
  }

  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    window.addFlags(WindowManager.LayoutParams.FLAG_KEEP_SCREEN_ON)
    volumeControlStream = AudioManager.STREAM_ALARM
    setContentView(createContent())
    registerReceiver(powerKey, IntentFilter(Intent.ACTION_SCREEN_OFF))
    ringer = Ringer(this)
    ringer.start()
    take(Alarm(intent))
  }

  /** A second alarm joins the first. */
  override fun onNewIntent(intent: Intent) {
    super.onNewIntent(intent)
    take(Alarm(intent))
  }

  private fun take(alarm: Alarm) {
    alarmsTaken++
    Alarm.silenceNotification(this)
    time.text = alarm.time
    titles.text = joinLines(titles.text.toString(), alarm.title)
    button.text = alarm.stopLabel
    end.removeCallbacksAndMessages(null)
    end.postDelayed({ finish() }, LONGEST_RING)
  }

  override fun onUserLeaveHint() = finish()

  override fun finish() {
    ringer.stop()
    super.finish()
  }

  override fun onDestroy() {
    end.removeCallbacksAndMessages(null)
    unregisterReceiver(powerKey)
    ringer.stop()
    super.onDestroy()
  }

  private fun createContent(): View {
    // Ignores the system's text size, because it is already large and must fit.
    time = createText(TypedValue.COMPLEX_UNIT_DIP, 72f)
    titles = createText(TypedValue.COMPLEX_UNIT_SP, 28f).apply { ellipsize = TextUtils.TruncateAt.END }
    button = Button(this).apply {
      setTextSize(TypedValue.COMPLEX_UNIT_SP, 24f)
      setTextColor(BACKGROUND)
      setBackgroundColor(GREEN)
      isAllCaps = false
      minHeight = toPixels(96)
      setOnClickListener { finish() }
    }
    return LinearLayout(this).apply {
      orientation = LinearLayout.VERTICAL
      fitsSystemWindows = true
      setBackgroundColor(BACKGROUND)
      addView(time, createPlace())
      addView(titles, createPlace(height = 0, weight = 1f))
      addView(button, createPlace())
    }
  }

  private fun createText(unit: Int, size: Float) = TextView(this).apply {
    setTextSize(unit, size)
    setTextColor(Color.WHITE)
    gravity = Gravity.CENTER
  }

  private fun createPlace(height: Int = WRAP_CONTENT, weight: Float = 0f) =
    LinearLayout.LayoutParams(MATCH_PARENT, height, weight).apply {
      val margin = toPixels(24)
      setMargins(margin, margin, margin, margin)
    }

  private fun toPixels(size: Int) = (size * resources.displayMetrics.density).toInt()

  companion object {
    /** `Alarm.ring` watches this to find out whether the window has opened. */
    @Volatile var alarmsTaken = 0
      private set
  }
}
