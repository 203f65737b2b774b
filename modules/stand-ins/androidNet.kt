package android.net

import java.io.File

class Uri {
  companion object {
    fun parse(text: String): Uri = TODO()
    fun fromFile(file: File): Uri = TODO()
  }
}
