import { Injectable, inject } from '@angular/core';
import { InstalledApps } from './installed-apps';

/** Opens the phone's dialler with a number. The dialler asks the user before it calls. */
@Injectable({ providedIn: 'root' })
export class Dialler {
  private readonly apps = inject(InstalledApps);

  /** `_bypassAppChooser` has no effect: the phone decides which app opens a `tel:` link. */
  async callNumber(number: string, _bypassAppChooser = false): Promise<void> {
    // In "+44 (0)20", the zero in brackets is dialled only within the country.
    const fromAbroad = number.replace(/^(\s*(?:\+|00).*?)[(（]0[)）]/, '$1');
    const address = `tel:${fromAbroad.replace(/[^\d+*#,]/g, '')}`;
    const isOpened = await this.apps.open(address);
    if (isOpened) return;
    if (isOpened === false) throw new Error('The phone has not opened its dialler.');
    const link = document.createElement('a');
    link.href = address;
    link.hidden = true;
    document.body.append(link);
    link.click();
    link.remove();
  }
}
