/*
 * Puts a heading with a way to leave above the table of fees. It only passes data through: the
 * fees go down to the table, and leaving goes up to the parent as `close`.
 */
import { Component, input, output } from '@angular/core';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import type { IntHotelCancellationPolicy } from '../../records';
import { IntHotelCancellationTableComponent } from './cancellation-table.component';

/** The table of cancellation fees in a sheet. */
@Component({
  selector: 'app-int-hotel-policy',
  imports: [IntHotelCancellationTableComponent, SheetHeadComponent],
  template: `
    <app-sheet-head text="退订政策" (leave)="close.emit()" />
    <app-int-hotel-cancellation-table [policies]="cancellationPolicies()" />
  `,
  styles: `
    :host {
      display: block;
      padding: 0 16px calc(24px + var(--mvr-safe-bottom));
    }
  `,
})
export class IntHotelPolicyComponent {
  readonly cancellationPolicies = input<readonly IntHotelCancellationPolicy[]>([]);
  /**
   * Carries no value; the parent has to remove the sheet.
   */
  readonly close = output<void>();
}
