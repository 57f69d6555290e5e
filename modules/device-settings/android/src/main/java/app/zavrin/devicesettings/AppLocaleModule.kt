package app.zavrin.devicesettings

import android.app.LocaleManager
import android.os.Build
import android.os.LocaleList
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** The language that Android keeps for this app, from Android 13 on. */
class AppLocaleModule : Module() {
  private val localeManager: LocaleManager?
    get() = if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.TIRAMISU) {
      appContext.reactContext?.getSystemService(LocaleManager::class.java)
    } else {
      null
    }

  override fun definition() = ModuleDefinition {
    Name("AppLocale")

    Function("getOverride") {
      val locales = localeManager?.applicationLocales ?: LocaleList.getEmptyLocaleList()
      List(locales.size()) { locales[it].toLanguageTag() }
    }

    Function("isWriteSupported") {
      localeManager != null
    }

    // The activity takes the other language as it runs (see its configChanges): nothing is recreated.
    Function("setOverride") { languageTags: List<String> ->
      val manager = localeManager ?: return@Function "failed"
      manager.applicationLocales = LocaleList.forLanguageTags(languageTags.joinToString(","))
      "applied"
    }
  }
}
