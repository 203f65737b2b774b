package androidx.appcompat.app

class AppCompatDelegate {
  companion object {
    const val MODE_NIGHT_NO: Int = 1

    fun setDefaultNightMode(mode: Int): Unit = TODO()
  }
}
