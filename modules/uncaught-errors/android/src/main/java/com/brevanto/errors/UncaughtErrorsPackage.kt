package com.brevanto.errors

import android.content.Context
import android.os.Handler
import android.os.Looper
import com.facebook.react.bridge.ReactMarker
import com.facebook.react.bridge.ReactMarkerConstants
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactNativeHostHandler
import expo.modules.updates.UpdatesController

/** Expo-updates deals with errors until ten seconds after the first screen. A little less leaves no gap. */
private const val RECOVERY_MS = 9_000L

/**
 * Lets an uncaught error end the app, as in any other. Expo's host leaves such an error to the handlers of its modules, and
 * expo-updates takes it without ending anything: the app would stay open as an empty screen.
 */
class UncaughtErrorsPackage : Package {
  /** While the app starts, expo-updates replaces a bad update by a newer or an older one, or ends the app itself. */
  @Volatile private var isStarting = true

  override fun createReactNativeHostHandlers(context: Context): List<ReactNativeHostHandler> {
    ReactMarker.addListener(
      ReactMarker.MarkerListener { name, _, _ ->
        if (name == ReactMarkerConstants.CONTENT_APPEARED) {
          Handler(Looper.getMainLooper()).postDelayed({ isStarting = false }, RECOVERY_MS)
        }
      }
    )
    return listOf(
      object : ReactNativeHostHandler {
        override fun onReactInstanceException(useDeveloperSupport: Boolean, exception: Exception) {
          if (!isStarting || !UpdatesController.instance.isActiveController) throw exception
        }
      }
    )
  }
}
