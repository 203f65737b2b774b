// Only what our modules use of Android. The compiler needs it to check them, and nothing runs it.
package android.content

import android.content.pm.PackageManager
import android.net.Uri

class ComponentName

class ClipData {
  companion object {
    fun newRawUri(label: CharSequence?, uri: Uri): ClipData = TODO()
  }
}

class Intent(action: String) {
  var clipData: ClipData? = null

  fun setType(type: String?): Intent = TODO()
  fun setPackage(packageName: String?): Intent = TODO()
  fun putExtra(name: String, value: Uri?): Intent = TODO()
  fun addFlags(flags: Int): Intent = TODO()
  fun resolveActivity(manager: PackageManager): ComponentName? = TODO()

  companion object {
    val ACTION_SEND: String = TODO()
    val EXTRA_STREAM: String = TODO()
    val FLAG_GRANT_READ_URI_PERMISSION: Int = TODO()
  }
}

class Context
