import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { demoAccounts, firstAccount } from './accounts.ts';
import { allProducts } from './orders/products.ts';
import { start } from './server.ts';

const folder = resolve('dist/app');
const { address } = await start(folder, Number(process.env['PORT'] ?? 8100));
// In `npm run dev`, Angular's development server serves the app, at another address.
const appAddress = process.env['APP_ADDRESS'] ?? (existsSync(folder) ? `${address}/` : undefined);
console.log(appAddress ? `\nThe app: ${appAddress}` : `\nThe gateway, without the app: ${address}/`);
console.log(demoAccounts.trim());
console.log('\nSimulated failures and special cases:');
for (const { hints } of allProducts()) if (hints) console.log(`  ${hints}`);
// The lists are longer than many terminal windows, so the address and the first account stand below them, too.
if (appAddress) console.log(`\nThe app runs at ${appAddress} until you press Ctrl+C.\n${firstAccount}`);
