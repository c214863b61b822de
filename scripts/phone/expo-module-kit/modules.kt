package expo.modules.kotlin.modules

import expo.modules.kotlin.AppContext

class ModuleDefinitionData

abstract class Module {
  val appContext: AppContext get() = TODO()
  abstract fun definition(): ModuleDefinitionData
}

interface ModuleDefinitionBuilder {
  fun Name(name: String)
  fun Function(name: String, body: () -> Any?)
  fun AsyncFunction(name: String, body: () -> Any?)
}

fun Module.ModuleDefinition(block: ModuleDefinitionBuilder.() -> Unit): ModuleDefinitionData = TODO()
