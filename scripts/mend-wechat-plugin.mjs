// Runs before each `npx cap sync`, which otherwise puts a plug-in for WeChat into the shells that can't be built.
import { readFileSync, writeFileSync } from 'node:fs';

const plugin = new URL('../node_modules/@capgo/capacitor-wechat/', import.meta.url);

/** Changes nothing if the file doesn't contain `old`: the script may have run before. */
function replace(path, old, text) {
  const file = new URL(path, plugin);
  writeFileSync(file, readFileSync(file, 'utf8').replace(old, text));
}

// Gradle 9 doesn't know `jcenter()`.
replace('android/build.gradle', /^ *jcenter\(\)\n/m, '');
// The activities of the shell extend classes of WeChat's SDK, and `implementation` hides these from the shell.
replace('android/build.gradle', 'implementation "com.tencent', 'api "com.tencent');
// CocoaPods refuses a dynamic framework that contains a static library, as WeChat's SDK is.
replace(
  'CapgoCapacitorWechat.podspec',
  /^ *s\.swift_version.*\n(?!.*static)/m,
  '$&  s.static_framework = true\n',
);
