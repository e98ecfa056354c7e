/**
 * Rewrites the text of the generated MainActivity by replacing the end of its onCreate with Kotlin
 * that resets a used intent and adds an onNewIntent method. It runs as a config plugin on the
 * contents that withMainActivity hands over, and returns the same mod.
 */
const { withMainActivity } = require('expo/config-plugins');

/**
 * Must match the template to the space. It includes the brace that closes onCreate, so that the
 * replacement can put a method after it.
 */
const CREATE = '    super.onCreate(null)\n  }\n';

const IMPORTS = `import android.content.Intent
import expo.modules.notifications.service.delegates.ExpoNotificationLifecycleListener
`;

/**
 * Starts inside onCreate, closes it and adds the override. The intent is replaced before
 * super.onCreate runs.
 */
const FRESH_INTENTS = `    // An activity that Android restores, or opens from its list of recent apps, gets the intent of its first start again.
    // That link or push has been followed.
    if (savedInstanceState != null || (intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0) {
      setIntent(Intent(Intent.ACTION_MAIN))
    }
    super.onCreate(null)
    // The restart into an update runs React Native anew in the same activity, where it looks for a link again.
    val host = reactActivityDelegate.reactHost
    host?.addBeforeDestroyListener { host.currentReactContext?.currentActivity?.setIntent(Intent(Intent.ACTION_MAIN)) }
  }

  override fun onNewIntent(intent: Intent) {
    // What brings a killed app back comes before React Native runs. It then looks for a link in the activity, but for a
    // push only at the notifications' listener, which hears of none while the app is loading.
    if (reactActivityDelegate.reactHost?.currentReactContext == null) {
      setIntent(intent)
      ExpoNotificationLifecycleListener().onNewIntent(intent)
    }
    super.onNewIntent(intent)
  }
`;

/** Config plugin: the generated activity follows each link and push once, whether Android or an update restarts the app. */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    // An existing project that is kept has it already.
    if (contents.includes('fun onNewIntent(')) return mod;
    // A replace that finds nothing returns the text unchanged, so without this check the build
    // would go on without the new code.
    if (!contents.includes(CREATE))
      throw new Error('The template of MainActivity has changed: adapt withFreshIntents.');
    mod.modResults.contents = contents
      .replace('import android.os.Build\n', `${IMPORTS}import android.os.Build\n`)
      .replace(CREATE, FRESH_INTENTS);
    return mod;
  });
