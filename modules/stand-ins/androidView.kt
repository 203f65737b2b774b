package android.view

import android.graphics.Bitmap
import android.graphics.Canvas
import android.os.Handler

open class View {
  val width: Int = TODO()
  val height: Int = TODO()
  val isShown: Boolean = TODO()

  fun draw(canvas: Canvas): Unit = TODO()
  fun getLocationOnScreen(place: IntArray): Unit = TODO()
}

class Window {
  val decorView: View = TODO()
}

class PixelCopy {
  fun interface OnPixelCopyFinishedListener {
    fun onPixelCopyFinished(result: Int)
  }

  companion object {
    val SUCCESS: Int = TODO()

    fun request(source: Window, copy: Bitmap, listener: OnPixelCopyFinishedListener, handler: Handler): Unit = TODO()
  }
}
