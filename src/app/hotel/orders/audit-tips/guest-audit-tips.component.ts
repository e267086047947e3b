/*
 * Passes the guest to `auditTipOf` and shows the resulting status in brackets, as the text that
 * the tip's dictionary has for it. A tip that is waiting gets the danger colour.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import type { HotelOrderGuest } from '../../order-records';
import { auditTipOf } from './audit-tip';

/** The state of the guest's travel approval or authorisation, shown after the name. */
@Component({
  selector: 'app-guest-audit-tips',
  imports: [AsyncPipe, DictValuePipe],
  template: `
    @if (tip(); as shown) {
      <span [class.waiting]="shown.isWaiting"
        >({{ shown.status | dictValue: shown.dictionary | async }})</span
      >
    }
  `,
  styles: `
    .waiting {
      color: var(--mvr-danger-text);
    }
  `,
})
export class GuestAuditTipsComponent {
  readonly guest = input.required<HotelOrderGuest>();
  /**
   * Recomputed when `guest` receives another object, not when the same object is changed in place.
   * If it is undefined, the template renders nothing, not even the brackets.
   */
  protected readonly tip = computed(() => auditTipOf(this.guest()));
}
