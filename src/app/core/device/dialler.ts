import { Injectable, inject } from '@angular/core';
import { InstalledApps } from './installed-apps';

/** Hands a number to the phone's dialler, which asks before it calls. */
@Injectable({ providedIn: 'root' })
export class Dialler {
  private readonly apps = inject(InstalledApps);

  /** `_bypassAppChooser` is for shells that can call at once; a link always leaves the choice to the phone. */
  async callNumber(number: string, _bypassAppChooser = false): Promise<void> {
    // "+44 (0)20": the bracket is for callers within the country.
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
