package android.graphics

import java.io.OutputStream

class Bitmap {
  enum class Config { ARGB_8888 }

  enum class CompressFormat { PNG }

  fun compress(format: CompressFormat, quality: Int, stream: OutputStream): Boolean = TODO()

  companion object {
    fun createBitmap(width: Int, height: Int, config: Config): Bitmap = TODO()
    fun createBitmap(source: Picture, width: Int, height: Int, config: Config): Bitmap = TODO()
  }
}

class Canvas(bitmap: Bitmap) {
  fun drawPicture(picture: Picture): Unit = TODO()
  fun drawBitmap(bitmap: Bitmap, left: Float, top: Float, paint: Paint?): Unit = TODO()
}

class Paint

class Picture {
  fun beginRecording(width: Int, height: Int): Canvas = TODO()
  fun endRecording(): Unit = TODO()
}
