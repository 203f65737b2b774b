package expo.modules.kotlin.modules

import android.app.Activity
import expo.modules.kotlin.functions.Queues
import java.io.File

class AppContext {
  val throwingActivity: Activity = TODO()
  val cacheDirectory: File = TODO()

  fun <T> service(): T? = TODO()
}

class ModuleDefinitionData

class AsyncFunctionComponent {
  fun runOnQueue(queue: Queues): AsyncFunctionComponent = TODO()
}

class ModuleDefinitionBuilder {
  fun Name(name: String): Unit = TODO()
  fun <A, Result> Function(name: String, body: (A) -> Result): Unit = TODO()
  fun <A, B, Result> AsyncFunction(name: String, body: (A, B) -> Result): AsyncFunctionComponent = TODO()
  fun <A, B, C, Result> AsyncFunction(name: String, body: (A, B, C) -> Result): AsyncFunctionComponent = TODO()
}

abstract class Module {
  val appContext: AppContext = TODO()

  abstract fun definition(): ModuleDefinitionData
}

fun ModuleDefinition(block: ModuleDefinitionBuilder.() -> Unit): ModuleDefinitionData = TODO()
