/*
 * Runs scripts/shells.mjs on the templates in Capacitor's own package, so a template that has
 * changed shows up here. `makeShells` unpacks them into a temporary folder and returns functions
 * that work on this folder. The tests edit files or set a version, call `run`, and compare the
 * results of `readAll` before and after. The last test needs no shell: it runs
 * scripts/mend-wechat-plugin.mjs on a copy of the plug-in and compares the result with Capacitor's
 * source.
 */
import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';
import {
  cpSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  readdirSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';
import { JSDOM } from 'jsdom';
import plist from 'plist';
import { WechatMobileAppId, WechatUniversalLink } from '../src/app/core/session/wechat-app-id.ts';

const root = join(import.meta.dirname, '..');
const templates = { android: 'android-template', ios: 'ios-pods-template' };
const gradle = 'android/app/build.gradle';
const manifest = 'android/app/src/main/AndroidManifest.xml';
const project = 'ios/App/App.xcodeproj/project.pbxproj';
const info = 'ios/App/App/Info.plist';

function makeFolder(context) {
  const folder = mkdtempSync(join(tmpdir(), 'shells-'));
  context.after(() => rmSync(folder, { recursive: true }));
  return folder;
}

/** Makes a folder with new shells, as `npx cap add` does. */
function makeShells(context, ...platforms) {
  const folder = makeFolder(context);
  const read = name => readFileSync(join(folder, name), 'utf8');
  // `replaceAll` does nothing if the old text is missing, and the test would then prove nothing.
  // Hence the check before it.
  const edit = (name, old, text) => {
    assert.ok(read(name).includes(old), `${name} contains ${old}`);
    writeFileSync(join(folder, name), read(name).replaceAll(old, text));
  };
  const setVersion = version => writeFileSync(join(folder, 'package.json'), JSON.stringify({ version }));
  setVersion('8.4.21');
  for (const platform of platforms) {
    const template = join(root, `node_modules/@capacitor/cli/assets/${templates[platform]}.tar.gz`);
    // `tar -C` needs a folder that exists.
    mkdirSync(join(folder, platform));
    execFileSync('tar', ['-xzf', template, '-C', join(folder, platform)]);
  }
  // The script does its work when it is loaded and takes its paths from the working folder, so
  // each platform gets its own process there. With `pipe`, the error that `execFileSync` throws
  // contains the script's message, which the test with the unknown template reads.
  const run = () => {
    for (const platform of platforms) {
      const words = [join(root, 'scripts/shells.mjs'), platform];
      execFileSync(process.execPath, words, { cwd: folder, stdio: 'pipe' });
    }
  };
  const readAll = () =>
    readdirSync(folder, { recursive: true })
      .filter(name => statSync(join(folder, name)).isFile())
      .map(name => [name, read(name)]);
  return { read, edit, setVersion, run, readAll };
}

test('new shells get the version and all settings', context => {
  const { read, run, readAll } = makeShells(context, 'android', 'ios');
  run();

  // 8.4.21 gives 8 * 1,000,000 + 4 * 1000 + 21 = 8004021.
  assert.match(read(gradle), /versionCode 8004021\n +versionName "8\.4\.21"\n/);
  assert.match(read('android/app/proguard-rules.pro'), /^-keep class com\.tencent\.mm\.opensdk\./m);
  // As XML, a file that isn't well-formed throws here, so a broken insertion can't go unnoticed.
  const parse = name => new JSDOM(read(name), { contentType: 'application/xml' }).window.document;
  const xml = parse(manifest);
  const valuesOf = (elements, name) =>
    [...xml.querySelectorAll(elements)].map(element => element.getAttribute(`android:${name}`));
  // The script puts each block right before `</manifest>`, so the order is that of its calls,
  // after the permission of the template.
  assert.deepEqual(valuesOf('manifest > uses-permission', 'name'), [
    'android.permission.INTERNET',
    'android.permission.ACCESS_COARSE_LOCATION',
    'android.permission.ACCESS_FINE_LOCATION',
    'android.permission.CAMERA',
  ]);
  const tools = 'http://schemas.android.com/tools';
  // Looking up the attribute by its namespace also proves that `xmlns:tools` is declared with the
  // right address.
  assert.equal(xml.querySelector('uses-permission:last-of-type').getAttributeNS(tools, 'node'), 'remove');
  assert.deepEqual(valuesOf('manifest > queries > package', 'name'), [
    'com.baidu.BaiduMap',
    'com.tencent.mm',
  ]);
  assert.deepEqual(valuesOf('application', 'allowBackup'), ['false']);
  assert.deepEqual(valuesOf('application', 'dataExtractionRules'), ['@xml/no_transfer']);
  assert.ok(parse('android/app/src/main/res/xml/no_transfer.xml').querySelector('device-transfer > exclude'));
  // In dark mode, the clock would be dark on a dark bar with the theme "DayNight".
  const theme = parse('android/app/src/main/res/values/styles.xml').querySelector(
    '[name="AppTheme.NoActionBar"]',
  );
  assert.equal(theme.getAttribute('parent'), 'Theme.AppCompat.Light.NoActionBar');
  assert.equal(theme.querySelector('[name="android:forceDarkAllowed"]').textContent, 'false');
  // The `~` demands that the aliases follow the activity, because Android wants the target of an
  // alias declared before it.
  const aliases = 'application > activity ~ activity-alias';
  assert.deepEqual(valuesOf(aliases, 'name'), [
    '${applicationId}.wxapi.WXEntryActivity',
    '${applicationId}.wxapi.WXPayEntryActivity',
  ]);
  // The target must be declared in the manifest and exist as a class in the plug-in. If the
  // plug-in renames the class, this fails.
  const [target] = valuesOf(aliases, 'targetActivity');
  assert.ok(valuesOf('application > activity', 'name').includes(target));
  const source = `node_modules/@capgo/capacitor-wechat/android/src/main/java/${target.replaceAll('.', '/')}.java`;
  assert.ok(statSync(join(root, source)).isFile());

  const settings = plist.parse(read(info));
  assert.equal(settings.CFBundleDevelopmentRegion, 'zh_CN');
  for (const data of ['LocationWhenInUse', 'LocationAlwaysAndWhenInUse', 'Camera']) {
    assert.match(settings[`NS${data}UsageDescription`], /^用于/);
  }
  assert.deepEqual(settings.LSApplicationQueriesSchemes, [
    'baidumap',
    'weixin',
    'weixinULAPI',
    'weixinURLParamsAPI',
  ]);
  assert.deepEqual(
    settings.CFBundleURLTypes.flatMap(type => type.CFBundleURLSchemes),
    [WechatMobileAppId],
  );
  // The version of Info.plist comes from the project, which has one for debugging and one for the release.
  assert.equal(settings.CFBundleShortVersionString, '$(MARKETING_VERSION)');
  assert.equal(settings.CFBundleVersion, '$(CURRENT_PROJECT_VERSION)');
  // Each setting must appear twice, once for debugging and once for the release. Splitting at a
  // text that occurs twice gives three parts, hence the `- 1`.
  for (const setting of [
    'MARKETING_VERSION = 8.4.21;',
    'CURRENT_PROJECT_VERSION = 8004021;',
    'CODE_SIGN_ENTITLEMENTS = App/App.entitlements;',
  ]) {
    assert.equal(read(project).split(`\t${setting}\n`).length - 1, 2, setting);
  }
  assert.deepEqual(plist.parse(read('ios/App/App/App.entitlements')), {
    'com.apple.developer.associated-domains': [`applinks:${new URL(WechatUniversalLink).host}`],
  });
  // `[^}]*` lets no closing brace pass, so the new lines must stand in the same function, before
  // its `return true`.
  const start = /didFinishLaunchingWithOptions[^}]*isExcludedFromBackup = true[^}]*return true/;
  assert.match(read('ios/App/App/AppDelegate.swift'), start);

  // A second run finds each setting in place and must leave all files as they are.
  const before = readAll();
  run();
  assert.deepEqual(readAll(), before);
});

test('a new version changes nothing else that the operator has changed', context => {
  const { read, edit, setVersion, run, readAll } = makeShells(context, 'android', 'ios');
  run();
  // The script looks only for Baidu's package to decide whether the block is there, so it must not
  // bring back the replaced entry.
  edit(manifest, 'package android:name="com.tencent.mm"', 'package android:name="com.example"');
  // This changes the reasons for both location and camera. The script sets them only where they
  // are missing.
  edit(info, '用于', '只用于');
  edit(info, '<string>weixinULAPI</string>', '<string>weixinULAPI</string><string>example</string>');
  const before = readAll();
  setVersion('8.5.0');
  run();
  // Files are compared by their position in the list, which works because the second run adds and
  // removes none.
  const changed = readAll().flatMap(([name, text], index) => (text === before[index][1] ? [] : [name]));
  // The test itself has changed package.json through `setVersion`; the script has changed the
  // other two.
  assert.deepEqual(changed.sort(), [gradle, project, 'package.json']);
  assert.match(read(gradle), /versionCode 8005000\n +versionName "8\.5\.0"\n/);
});

test('an unknown template stops the script, which then changes no file', context => {
  const { edit, run, readAll } = makeShells(context, 'ios');
  // Now the pattern for the version finds nothing in the project.
  edit(project, 'MARKETING_VERSION', 'APP_VERSION');
  const before = readAll();
  assert.throws(run, /project\.pbxproj has no \/MARKETING_VERSION/);
  // The script collects its changes and writes them after the last edit, so an error before that
  // leaves the folder untouched.
  assert.deepEqual(readAll(), before);
});

test('on iPhones, the plug-in for WeChat listens to the links that Capacitor posts', context => {
  const folder = makeFolder(context);
  const plugin = 'node_modules/@capgo/capacitor-wechat';
  // The script changes the plug-in, so it gets a copy instead of the installed one. Both keep
  // their places relative to each other.
  for (const path of [plugin, 'scripts/mend-wechat-plugin.mjs']) {
    cpSync(join(root, path), join(folder, path), { recursive: true });
  }
  execFileSync(process.execPath, [join(folder, 'scripts/mend-wechat-plugin.mjs')]);
  const code = readFileSync(
    join(folder, plugin, 'ios/Sources/CapacitorWechatPlugin/CapacitorWechatPlugin.swift'),
    'utf8',
  );
  const posted = readFileSync(
    join(root, 'node_modules/@capacitor/ios/Sources/Capacitor/CAPSceneDelegateProxy.swift'),
    'utf8',
  );
  for (const name of ['.capacitorOpenURL', '.capacitorOpenUniversalLink']) {
    // Each name starts with a dot, which the backslash before it escapes in the pattern.
    assert.match(code, new RegExp(`#selector\\(handleOpenURL\\(_:\\)\\),\\s+name: \\${name},`));
    // The plug-in hears only what Capacitor posts under the same name, so a name that changes on
    // one side must fail here.
    assert.ok(posted.includes(`name: ${name},`));
  }
  assert.match(code, /activity\.webpageURL = url\s+_ = implementation\.handleUniversalLink\(activity\)/);
});
