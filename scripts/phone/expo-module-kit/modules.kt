package expo.modules.kotlin.modules

import expo.modules.kotlin.AppContext
import expo.modules.kotlin.Promise

class ModuleDefinitionData

abstract class Module {
  val appContext: AppContext get() = TODO()
  abstract fun definition(): ModuleDefinitionData
}

interface ModuleDefinitionBuilder {
  fun Name(name: String)
  fun Function(name: String, body: () -> Any?)
  fun AsyncFunction(name: String, body: () -> Any?)
  fun <A, B, C, D> AsyncFunction(name: String, body: (A, B, C, D, Promise) -> Any?)
}

fun Module.ModuleDefinition(block: ModuleDefinitionBuilder.() -> Unit): ModuleDefinitionData = TODO()
