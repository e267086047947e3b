// Writes the release name and the download address of a phone build into its hot-update file. Run this after
// the build: node scripts/hot-update.mjs android|ios
import { readFileSync, writeFileSync } from 'node:fs';

const platform = process.argv[2];
if (!['android', 'ios'].includes(platform)) throw new Error('name the platform: android or ios');
const file = new URL('../dist/phone/chcp.json', import.meta.url);
const config = JSON.parse(readFileSync(file, 'utf8'));
const [date, time] = new Date().toISOString().slice(0, 19).split('T');
config.content_url = new URL(platform, config.content_url).href;
config.release = `${date.replaceAll('-', '.')}-${time.replaceAll(':', '.')}`;
writeFileSync(file, `${JSON.stringify(config, null, 2)}\n`);
