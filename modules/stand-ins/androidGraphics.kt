package android.graphics

import java.io.OutputStream

class Bitmap {
  enum class Config { ARGB_8888 }

  enum class CompressFormat { JPEG, PNG }

  val width: Int = TODO()
  val height: Int = TODO()

  fun hasAlpha(): Boolean = TODO()
  fun copy(config: Config, isMutable: Boolean): Bitmap = TODO()
  fun getPixels(pixels: IntArray, offset: Int, stride: Int, x: Int, y: Int, width: Int, height: Int): Unit = TODO()

  fun compress(format: CompressFormat, quality: Int, stream: OutputStream): Boolean = TODO()

  companion object {
    fun createBitmap(width: Int, height: Int, config: Config): Bitmap = TODO()
    fun createBitmap(source: Picture, width: Int, height: Int, config: Config): Bitmap = TODO()
  }
}

class Canvas(bitmap: Bitmap) {
  fun drawColor(color: Int, mode: PorterDuff.Mode): Unit = TODO()
  fun drawPicture(picture: Picture): Unit = TODO()
  fun drawBitmap(bitmap: Bitmap, left: Float, top: Float, paint: Paint?): Unit = TODO()
}

class Color {
  companion object {
    const val WHITE: Int = -1

    fun alpha(color: Int): Int = TODO()
  }
}

class Paint

class PorterDuff {
  enum class Mode { DST_OVER }
}

class Picture {
  fun beginRecording(width: Int, height: Int): Canvas = TODO()
  fun endRecording(): Unit = TODO()
}
