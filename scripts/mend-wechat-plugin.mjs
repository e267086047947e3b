// Runs after `npm ci`, and before each `npx cap sync` for computers that ignore install scripts. Without it, the shells
// have a plug-in for WeChat that can't be built, and that doesn't notice payments on iPhones.
import { readFileSync, writeFileSync } from 'node:fs';

const plugin = new URL('../node_modules/@capgo/capacitor-wechat/', import.meta.url);

/** Changes nothing if the file doesn't contain `old`: the script may have run before. */
function replace(path, old, text) {
  const file = new URL(path, plugin);
  writeFileSync(file, readFileSync(file, 'utf8').replace(old, text));
}

// Gradle 9 doesn't know `jcenter()`.
replace('android/build.gradle', /^ *jcenter\(\)\n/m, '');
// CocoaPods refuses a dynamic framework that contains a static library, as WeChat's SDK is.
replace(
  'CapgoCapacitorWechat.podspec',
  /^ *s\.swift_version.*\n(?!.*static)/m,
  '$&  s.static_framework = true\n',
);
// This pod declares the module that the plug-in imports.
replace('CapgoCapacitorWechat.podspec', "'WechatOpenSDK'", "'WechatOpenSDK-XCFramework'");
// On iPhones, WeChat returns to our app with a link. The plug-in waits for it under a name that Capacitor doesn't use.
const swift = 'ios/Sources/CapacitorWechatPlugin/CapacitorWechatPlugin.swift';
replace(
  swift,
  /#selector\(handleContinueUserActivity\(_:\)\),(\s+)name: Notification.Name\("capacitorContinueUserActivity"\)/,
  '#selector(handleOpenURL(_:)),$1name: .capacitorOpenUniversalLink',
);
// Capacitor may post the link under either name.
replace(
  swift,
  /^( *)_ = implementation\.handleOpenURL\(url\)\n(?! *return)/m,
  `$1guard url.scheme == "https" else {
$1    _ = implementation.handleOpenURL(url)
$1    return
$1}
$1let activity = NSUserActivity(activityType: NSUserActivityTypeBrowsingWeb)
$1activity.webpageURL = url
$1_ = implementation.handleUniversalLink(activity)
`,
);
