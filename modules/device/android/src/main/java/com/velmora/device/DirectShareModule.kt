package com.velmora.device

import android.content.ClipData
import android.content.Intent
import android.net.Uri
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Gives a PNG picture to one named app. The packages that we use can only open the system's list of apps. */
class DirectShareModule : Module() {
  private val activity
    get() = appContext.throwingActivity

  override fun definition() = ModuleDefinition {
    Name("DirectShare")

    Function("accepts") { app: String ->
      sendTo(app).resolveActivity(activity.packageManager) != null
    }

    AsyncFunction("share") { app: String, contentUri: String ->
      val picture = Uri.parse(contentUri)
      val intent = sendTo(app)
        .putExtra(Intent.EXTRA_STREAM, picture)
        .addFlags(Intent.FLAG_GRANT_READ_URI_PERMISSION)
      // The permission to read is given for the clip data, not for the extra.
      intent.clipData = ClipData.newRawUri(null, picture)
      activity.startActivity(intent)
    }
  }

  private fun sendTo(app: String) = Intent(Intent.ACTION_SEND).setType("image/png").setPackage(app)
}
