// Declares what `modules/` uses of Expo's module API: enough to compile, not to run.
package expo.modules.kotlin

import android.content.Context

interface AppContext {
  val reactContext: Context?
}
