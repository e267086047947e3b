// Writes the version into a phone shell, the folder android or ios, and adds the settings that a new shell lacks.
// Settings that are there already stay as they are. `npm run release` calls it:
//   node scripts/shells.mjs android|ios [staging]
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import plist from 'plist';
import { locationReason } from '../src/app/core/location/location-reason.ts';
import { WechatMobileAppId, WechatUniversalLink } from '../src/app/core/session/wechat-app-id.ts';

/** The changed files. They are written at the end, so that an error changes none. */
const changed = new Map();
const read = path => changed.get(path) ?? readFileSync(path, 'utf8');

function replace(path, place, text) {
  const old = read(path);
  if (!old.match(place)) {
    throw new Error(
      `${path} has no ${place}. If Capacitor's template has changed, adapt scripts/shells.mjs.`,
    );
  }
  changed.set(path, old.replace(place, text));
}

/** Changes the file only if it doesn't contain `word`, a word of the new text. */
function add(path, word, place, text) {
  if (!read(path).includes(word)) replace(path, place, text);
}

function editPlist(path, edit) {
  const old = existsSync(path) ? read(path) : plist.build({});
  const content = plist.parse(old);
  edit(content);
  // Comments get lost, so a file that has all settings isn't written.
  if (!isDeepStrictEqual(content, plist.parse(old))) {
    changed.set(path, `${plist.build(content, { indent: '\t', offset: -1 })}\n`);
  }
}

const [platform, server] = process.argv.slice(2);
const { version } = JSON.parse(readFileSync('package.json', 'utf8'));
const [major, minor, patch] = version.split('.').map(part => parseInt(part));
/** Grows with the version, as the app stores demand. Google's store refuses test builds, since they have a lower one. */
const buildNumber = server === 'staging' ? 1 : major * 1_000_000 + minor * 1000 + patch;

function setUpAndroid() {
  const app = 'android/app';
  replace(`${app}/build.gradle`, /versionCode .*/, `versionCode ${buildNumber}`);
  replace(`${app}/build.gradle`, /versionName .*/, `versionName "${version}"`);
  // WeChat's SDK finds its classes by their names, which R8 would change.
  add(`${app}/proguard-rules.pro`, 'com.tencent.mm', /$/, '\n-keep class com.tencent.mm.opensdk.** { *; }\n');
  // In dark mode, the other theme draws a dark area behind the dark clock.
  const styles = `${app}/src/main/res/values/styles.xml`;
  changed.set(styles, read(styles).replace('AppCompat.DayNight.NoActionBar', 'AppCompat.Light.NoActionBar'));

  const manifest = `${app}/src/main/AndroidManifest.xml`;
  for (const path of [styles, manifest]) {
    add(path, 'xmlns:tools', /<(resources|manifest)/, '$& xmlns:tools="http://schemas.android.com/tools"');
  }
  // In dark mode, some phones invert the colours of apps that don't forbid it.
  add(
    styles,
    'forceDarkAllowed',
    /<style\s+name="AppTheme\.NoActionBar"[^>]*>/,
    '$&\n        <item name="android:forceDarkAllowed" tools:targetApi="29">false</item>',
  );
  // The app's data contains the session. `allowBackup` concerns the cloud, the rules the transfer to a new phone.
  add(
    manifest,
    'android:dataExtractionRules',
    /android:allowBackup=".*"/,
    'android:allowBackup="false"\n        android:dataExtractionRules="@xml/no_transfer"',
  );
  changed.set(
    `${app}/src/main/res/xml/no_transfer.xml`,
    `<!-- Don't change this file: scripts/shells.mjs writes it with each release. -->
<data-extraction-rules>
    <device-transfer>
        <exclude domain="root" path="." />
        <exclude domain="file" path="." />
        <exclude domain="database" path="." />
        <exclude domain="sharedpref" path="." />
        <exclude domain="external" path="." />
    </device-transfer>
</data-extraction-rules>
`,
  );
  // WeChat returns to our app through activities with these two names.
  add(
    manifest,
    'WXPayEntryActivity',
    / *<\/application>/,
    `
        <activity
            android:name="ee.forgr.plugin.capacitor_wechat.WechatResponseActivity"
            android:exported="false"
            android:launchMode="singleTask"
            android:theme="@android:style/Theme.Translucent.NoTitleBar" />
        <activity-alias
            android:name="\${applicationId}.wxapi.WXEntryActivity"
            android:exported="true"
            android:targetActivity="ee.forgr.plugin.capacitor_wechat.WechatResponseActivity" />
        <activity-alias
            android:name="\${applicationId}.wxapi.WXPayEntryActivity"
            android:exported="true"
            android:targetActivity="ee.forgr.plugin.capacitor_wechat.WechatResponseActivity" />
$&`,
  );
  add(
    manifest,
    'ACCESS_COARSE_LOCATION',
    /<\/manifest>/,
    `    <uses-permission android:name="android.permission.ACCESS_COARSE_LOCATION" />
    <uses-permission android:name="android.permission.ACCESS_FINE_LOCATION" />
$&`,
  );
  // The plug-in for the in-app browser declares this permission, but the app never uses the camera. App stores refuse
  // permissions without a use.
  add(
    manifest,
    'android.permission.CAMERA',
    /<\/manifest>/,
    `    <uses-permission android:name="android.permission.CAMERA" tools:node="remove" />
$&`,
  );
  // Android hides all other apps.
  add(
    manifest,
    'com.baidu.BaiduMap',
    /<\/manifest>/,
    `
    <queries>
        <package android:name="com.baidu.BaiduMap" />
        <package android:name="com.tencent.mm" />
    </queries>
$&`,
  );
}

function setUpIos() {
  const app = 'ios/App/App';
  const project = `${app}.xcodeproj/project.pbxproj`;
  replace(project, /MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`);
  replace(project, /CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${buildNumber};`);
  add(
    project,
    'CODE_SIGN_ENTITLEMENTS',
    /^(\t*)INFOPLIST_FILE = App\/Info\.plist;/gm,
    '$1CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n$&',
  );
  editPlist(`${app}/App.entitlements`, entitlements => {
    const domains = (entitlements['com.apple.developer.associated-domains'] ??= []);
    const domain = `applinks:${new URL(WechatUniversalLink).host}`;
    if (!domains.includes(domain)) domains.push(domain);
  });
  editPlist(`${app}/Info.plist`, info => {
    // The language of the system's texts, such as the key 完成 above the keyboard.
    if (info.CFBundleDevelopmentRegion === 'en') info.CFBundleDevelopmentRegion = 'zh_CN';
    // In dark mode, the system's windows and the keyboard would be dark, but the app has no dark look.
    info.UIUserInterfaceStyle ??= 'Light';
    info.NSLocationWhenInUseUsageDescription ??= locationReason;
    info.NSLocationAlwaysAndWhenInUseUsageDescription ??= locationReason;
    info.NSCameraUsageDescription ??= '用于拍摄意见反馈中的图片。';
    const apps = ['baidumap', 'weixin', 'weixinULAPI', 'weixinURLParamsAPI'];
    info.LSApplicationQueriesSchemes = [...new Set([...(info.LSApplicationQueriesSchemes ?? []), ...apps])];
    const types = (info.CFBundleURLTypes ??= []);
    if (!types.some(type => type.CFBundleURLSchemes?.includes(WechatMobileAppId))) {
      types.push({ CFBundleURLName: 'weixin', CFBundleURLSchemes: [WechatMobileAppId] });
    }
  });
  add(
    `${app}/AppDelegate.swift`,
    'isExcludedFromBackup',
    /didFinishLaunchingWithOptions.*\{\n/,
    `$&        // The web view's data contains the session, which must not get into backups.
        var webData = URL.libraryDirectory.appending(path: "WebKit", directoryHint: .isDirectory)
        try? FileManager.default.createDirectory(at: webData, withIntermediateDirectories: true)
        var values = URLResourceValues()
        values.isExcludedFromBackup = true
        try? webData.setResourceValues(values)

`,
  );
}

if (platform === 'android') setUpAndroid();
if (platform === 'ios') setUpIos();
for (const [path, text] of changed) {
  if (existsSync(path) && readFileSync(path, 'utf8') === text) continue;
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, text);
}
