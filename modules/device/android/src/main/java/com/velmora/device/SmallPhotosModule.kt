package com.velmora.device

import android.graphics.Bitmap
import android.graphics.Canvas
import android.graphics.Color
import android.graphics.PorterDuff
import android.util.Base64
import expo.modules.interfaces.imageloader.ImageLoaderInterface
import expo.modules.kotlin.Promise
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.ByteArrayOutputStream
import kotlin.concurrent.thread

/** Makes a photo small enough to be sent. */
class SmallPhotosModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("SmallPhotos")

    AsyncFunction("read") { uri: String, maxBytes: Int, promise: Promise ->
      val loader = checkNotNull(appContext.service<ImageLoaderInterface>())
      loader.loadImageForManipulationFromURL(uri, MAX_SIDE, MAX_SIDE, object : ImageLoaderInterface.ResultListener {
        override fun onSuccess(bitmap: Bitmap) = encode(bitmap, maxBytes, promise)
        override fun onFailure(cause: Throwable?) = promise.reject("ERR_PHOTO", cause?.message, cause)
      })
    }
  }

  /** Uses a thread of its own, because it takes long enough to stop the animations. */
  private fun encode(loaded: Bitmap, maxBytes: Int, promise: Promise) {
    thread {
      try {
        // The loaded photo can be in the memory of the graphics chip, where nobody can read it.
        val photo = loaded.copy(Bitmap.Config.ARGB_8888, true)
        val isTransparent = isTransparent(photo)
        // In a JPEG, transparent parts would be black.
        if (isTransparent) Canvas(photo).drawColor(Color.WHITE, PorterDuff.Mode.DST_OVER)
        val jpeg = QUALITIES.asSequence().map { jpeg(photo, it) }.first { it.size <= maxBytes }
        promise.resolve(mapOf("base64" to Base64.encodeToString(jpeg, Base64.NO_WRAP), "isTransparent" to isTransparent))
      } catch (error: Throwable) {
        // also when the memory isn't sufficient
        promise.reject("ERR_PHOTO", error.message, error)
      }
    }
  }

  private fun isTransparent(photo: Bitmap): Boolean {
    if (!photo.hasAlpha()) return false
    val row = IntArray(photo.width)
    return (0 until photo.height).any { y ->
      photo.getPixels(row, 0, photo.width, 0, y, photo.width, 1)
      row.any { Color.alpha(it) < 255 }
    }
  }

  private fun jpeg(photo: Bitmap, quality: Int): ByteArray {
    val bytes = ByteArrayOutputStream()
    check(photo.compress(Bitmap.CompressFormat.JPEG, quality, bytes)) { "The photo could not be encoded" }
    return bytes.toByteArray()
  }

  private companion object {
    // Android decodes a photo in full, in half or in a quarter of its size, and shrinks the rest. Photos of 48 megapixels
    // and more have sides of 8000: in half, they need 50 MB of memory, and in full 200 MB.
    const val MAX_SIDE = 4000
    val QUALITIES = listOf(85, 70, 50, 25)
  }
}
