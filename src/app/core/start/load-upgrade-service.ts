import { Injector } from '@angular/core';
import type { UpgradeService } from '../update/upgrade.service';

/** Only the phone app is upgraded, so browsers never load this code. */
export async function loadUpgradeService(injector: Injector): Promise<UpgradeService> {
  const module = await import('../update/upgrade.service');
  return injector.get(module.UpgradeService);
}
