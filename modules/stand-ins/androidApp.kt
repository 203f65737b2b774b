package android.app

import android.content.Intent
import android.content.pm.PackageManager
import android.view.Window

class Activity {
  val packageManager: PackageManager = TODO()
  val window: Window = TODO()

  fun startActivity(intent: Intent): Unit = TODO()
}

class Application
