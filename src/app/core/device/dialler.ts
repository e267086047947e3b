import { Injectable } from '@angular/core';

/** Hands a number to the phone's dialler, which asks before it calls. */
@Injectable({ providedIn: 'root' })
export class Dialler {
  /** `_bypassAppChooser` is for shells that can call at once; a link always leaves the choice to the phone. */
  async callNumber(number: string, _bypassAppChooser = false): Promise<void> {
    const link = document.createElement('a');
    link.href = `tel:${number.replace(/[^\d+*#,]/g, '')}`;
    link.hidden = true;
    document.body.append(link);
    link.click();
    link.remove();
  }
}
