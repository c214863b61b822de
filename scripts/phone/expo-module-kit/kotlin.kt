// Declarations alone, of what `modules/` calls in Expo's module kit: enough to compile, not to run.
package expo.modules.kotlin

import android.content.Context

interface AppContext {
  val reactContext: Context?
}
