package android.util

class Base64 {
  companion object {
    const val NO_WRAP: Int = 2

    fun encodeToString(bytes: ByteArray, flags: Int): String = TODO()
  }
}
