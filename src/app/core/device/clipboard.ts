import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

@Injectable({ providedIn: 'root' })
export class DeviceClipboard {
  /** Returns whether the text was copied. */
  async copy(text: string): Promise<boolean> {
    try {
      if (Capacitor.isNativePlatform()) {
        const { Clipboard } = await import('@capacitor/clipboard');
        await Clipboard.write({ string: text });
      } else {
        await navigator.clipboard.writeText(text);
      }
      return true;
    } catch {
      return copyFromField(text);
    }
  }
}

/** Copies with a hidden text field, for browsers that allow the clipboard API with HTTPS only. */
function copyFromField(text: string): boolean {
  const field = document.createElement('textarea');
  field.value = text;
  field.readOnly = true;
  field.style.cssText = 'position: fixed; top: 0; opacity: 0';
  // Ionic keeps the focus in the top modal or popover: in a field outside of it, no text would be selected.
  const overlays = document.querySelectorAll(':is(ion-modal, ion-popover):not(.overlay-hidden)');
  ([...overlays].at(-1) ?? document.body).append(field);
  field.select();
  const copied = document.execCommand('copy');
  field.remove();
  return copied;
}
