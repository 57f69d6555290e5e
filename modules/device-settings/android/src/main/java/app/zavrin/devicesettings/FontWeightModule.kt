package app.zavrin.devicesettings

import android.content.res.Configuration
import android.os.Build
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** What the system's bold-text setting adds to the weight of every text: 0 when it is off. */
class FontWeightModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("FontWeightModule")

    Constant("fontWeightAdjustment") {
      readAdjustment()
    }

    AsyncFunction("getFontWeightAdjustment") {
      readAdjustment()
    }
  }

  private fun readAdjustment(): Int {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.S) return 0
    val adjustment = appContext.reactContext?.resources?.configuration?.fontWeightAdjustment ?: 0
    return if (adjustment == Configuration.FONT_WEIGHT_ADJUSTMENT_UNDEFINED) 0 else adjustment
  }
}
