package android.view.inspector

import android.view.View

class WindowInspector {
  companion object {
    fun getGlobalWindowViews(): List<View> = TODO()
  }
}
