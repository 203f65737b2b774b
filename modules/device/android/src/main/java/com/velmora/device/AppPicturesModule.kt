package com.velmora.device

import android.graphics.Bitmap
import android.graphics.Canvas
import android.graphics.Picture
import android.net.Uri
import android.os.Build
import android.os.Handler
import android.os.Looper
import android.view.PixelCopy
import android.view.View
import android.view.inspector.WindowInspector
import expo.modules.kotlin.Promise
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.File
import kotlin.concurrent.thread

/**
 * Takes pictures of the app, as PNG files in its cache. The known packages draw the views a second time, and
 * that fails for our photos: Android keeps them in the memory of the graphics chip, where only the chip can draw them.
 */
class AppPicturesModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("AppPictures")

    AsyncFunction("takeScreen") { name: String, promise: Promise ->
      val window = appContext.throwingActivity.window
      val page = window.decorView
      val dialogs = drawDialogs(page)
      if (Build.VERSION.SDK_INT < Build.VERSION_CODES.O) {
        val drawn = draw(page)
        save(name, promise) { drawn }
      } else {
        val copy = Bitmap.createBitmap(page.width, page.height, Bitmap.Config.ARGB_8888)
        PixelCopy.request(window, copy, { result ->
          save(name, promise) {
            check(result == PixelCopy.SUCCESS) { "The screen could not be copied: $result" }
            for ((drawn, left, top) in dialogs) Canvas(copy).drawBitmap(drawn, left, top, null)
            copy
          }
        }, Handler(Looper.getMainLooper()))
      }
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("takeView") { view: View, name: String, promise: Promise ->
      val drawn = draw(view)
      save(name, promise) { drawn }
    }.runOnQueue(Queues.MAIN)
  }

  /** Dialogs and sheets have windows of their own, which a copy of the page doesn't contain. */
  private fun drawDialogs(page: View): List<Triple<Bitmap, Float, Float>> {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.Q) return emptyList()
    val (pageLeft, pageTop) = placeOf(page)
    return WindowInspector.getGlobalWindowViews().filter { it !== page && it.isShown && it.width > 0 && it.height > 0 }.map {
      val (left, top) = placeOf(it)
      Triple(draw(it), (left - pageLeft).toFloat(), (top - pageTop).toFloat())
    }
  }

  private fun placeOf(view: View) = IntArray(2).also { view.getLocationOnScreen(it) }

  private fun draw(view: View): Bitmap {
    val picture = Picture()
    view.draw(picture.beginRecording(view.width, view.height))
    picture.endRecording()
    // Since Android 9, the graphics chip draws what only it can draw. Older versions have no such photos.
    if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.P) {
      return Bitmap.createBitmap(picture, view.width, view.height, Bitmap.Config.ARGB_8888)
    }
    val bitmap = Bitmap.createBitmap(view.width, view.height, Bitmap.Config.ARGB_8888)
    Canvas(bitmap).drawPicture(picture)
    return bitmap
  }

  /** Writes the file on its own thread, because that takes long enough to stop the animations. */
  private fun save(name: String, promise: Promise, bitmap: () -> Bitmap) {
    thread {
      try {
        val picture = bitmap()
        val file = File.createTempFile(name, ".png", appContext.cacheDirectory)
        val isWhole = file.outputStream().use { picture.compress(Bitmap.CompressFormat.PNG, 100, it) }
        if (!isWhole) file.delete()
        check(isWhole) { "The picture could not be stored" }
        promise.resolve(Uri.fromFile(file).toString())
      } catch (error: Throwable) {
        // also when the memory isn't sufficient
        promise.reject("ERR_PICTURE", error.message, error)
      }
    }
  }
}
