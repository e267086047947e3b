// Runs before each `npx cap sync`. The plug-in for WeChat still calls `jcenter()`, which Gradle 9 doesn't know.
import { readFileSync, writeFileSync } from 'node:fs';

const file = new URL('../node_modules/@capgo/capacitor-wechat/android/build.gradle', import.meta.url);
writeFileSync(file, readFileSync(file, 'utf8').replace(/^\s*jcenter\(\)\n/m, ''));
