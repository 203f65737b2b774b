package expo.modules.interfaces.imageloader

import android.graphics.Bitmap

interface ImageLoaderInterface {
  interface ResultListener {
    fun onSuccess(bitmap: Bitmap)
    fun onFailure(cause: Throwable?)
  }

  fun loadImageForManipulationFromURL(url: String, maxWidth: Int?, maxHeight: Int?, resultListener: ResultListener)
}
