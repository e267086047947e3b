import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { demoAccounts } from './accounts.ts';
import { allProducts } from './orders/products.ts';
import { start } from './server.ts';

const folder = resolve('dist/app');
const { address } = await start(folder, Number(process.env['PORT'] ?? 8100));
const showsApp = existsSync(folder) && !process.argv.includes('--without-app');
if (showsApp) console.log(`\nThe app: ${address}/`);
else console.log(`\nThe gateway: ${address}/`);
console.log(demoAccounts.trimEnd());
for (const { hints } of allProducts()) if (hints) console.log(`  ${hints}`);
