import com.google.cloud.datastore.emulator.impl.rules.EmulatorRulesCompiler;
import com.google.firebase.rules.v1.File;
import com.google.firebase.rules.v1.Source;
import java.nio.file.Files;
import java.nio.file.Path;

/** Prints the size of access rules compiled by the vendor's compiler, in bytes. */
class CompiledRules {
  public static void main(String[] paths) throws Exception {
    var file = File.newBuilder().setName(paths[0]).setContent(Files.readString(Path.of(paths[0])));
    var source = Source.newBuilder().addFiles(file).build();
    var compiled = EmulatorRulesCompiler.makeAuthorizer(source, null, null).rulesetAst();
    System.out.println(compiled.orElseThrow().getSerializedSize());
  }
}
