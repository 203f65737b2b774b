package expo.modules.kotlin.modules

import android.app.Activity

class AppContext {
  val throwingActivity: Activity = TODO()
}

class ModuleDefinitionData

class ModuleDefinitionBuilder {
  fun Name(name: String): Unit = TODO()
  fun <A, Result> Function(name: String, body: (A) -> Result): Unit = TODO()
  fun <A, B, Result> AsyncFunction(name: String, body: (A, B) -> Result): Unit = TODO()
}

abstract class Module {
  val appContext: AppContext = TODO()

  abstract fun definition(): ModuleDefinitionData
}

fun ModuleDefinition(block: ModuleDefinitionBuilder.() -> Unit): ModuleDefinitionData = TODO()
