/*
 * Converts the caller's sections of prices and counts into the groups that `FeeGroupsComponent`
 * draws, and appends a discount if there is one. Both inputs feed one computed signal, so the list
 * follows either of them. A click anywhere in the window closes it.
 */
import { Component, computed, input } from '@angular/core';
import {
  type FeeGroup,
  FeeGroupsComponent,
  type FeeRow,
} from '@app/shared/ui/fee-detail/fee-groups.component';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';

export interface FeeDetailListData {
  title: string;
  list: {
    title?: string;
    items: (Pick<FeeRow, 'title' | 'titleIs' | 'priceColor' | 'countColor'> & {
      price: number;
      count: number;
    })[];
  }[];
}

/** The fees of a booking or an order of international flights, in a separate window. */
@Component({
  selector: 'app-fee-detail-list',
  imports: [FeeGroupsComponent],
  template: `
    @if (details(); as details) {
      <h2>{{ details.title }}</h2>
      <app-fee-groups [groups]="groups()" />
    }
  `,
  styleUrl: './fee-panel.scss',
  host: { class: 'mvr-sheet', style: 'overflow-y: auto; max-height: 80vh', '(click)': 'close()' },
})
export class FeeDetailListComponent {
  readonly details = input<FeeDetailListData>();
  readonly totalPriceDiscount = input(0);
  protected readonly close = injectCloseWindow();

  protected readonly groups = computed((): FeeGroup[] => {
    const amount = this.totalPriceDiscount();
    // A row without `countColor` gets the colour of prices here, while `priceColor` is passed on
    // as it is. The discount is given as a positive amount and marked with `isDiscount`; an amount
    // of 0 adds no group.
    return [
      ...(this.details()?.list ?? []).map(({ title, items }) => ({
        title,
        rows: items.map(({ price, count, countColor = 'mvr-price', ...item }) => ({
          ...item,
          amount: price,
          times: String(count),
          countColor,
        })),
      })),
      ...(amount ? [{ rows: [{ title: 'GP优惠金额', amount, isDiscount: true }] }] : []),
    ];
  });
}
