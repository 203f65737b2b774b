package android.app

import android.content.Intent
import android.content.pm.PackageManager

class Activity {
  val packageManager: PackageManager = TODO()

  fun startActivity(intent: Intent): Unit = TODO()
}
