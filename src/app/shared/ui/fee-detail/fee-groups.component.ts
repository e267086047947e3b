import { AsyncPipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { InsuranceTypeNamePipe } from '@app/shared/format/pipes/insurance-type-name.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';

export interface FeeRow {
  title: string;
  /** The price of one item, in yuan. */
  amount: number | string;
  /** Whether to show decimals for whole amounts, too. */
  hasCents?: boolean;
  /** CSS class with the colour of the price, in place of `mvr-price`. */
  priceColor?: string;
  /** CSS class with the colour of `times`, which otherwise has the colour of normal text. */
  countColor?: string;
  /** The multiplier of `amount`, such as "2人" for two passengers. The row shows it after the price. */
  times?: string;
  /** A note after `times`, such as "(x2程)" for both ways of a round trip. */
  note?: string;
  /** Set if `title` is a code: the row then shows the name of that insurance product or type. */
  titleIs?: 'insuranceCode' | 'insuranceType';
  /** Whether the amount is subtracted from the total. */
  isDiscount?: boolean;
}

export interface FeeGroup {
  /**
   * The heading above this group, such as "返程". It also applies to the groups after this one, up to the next
   * heading.
   */
  heading?: string;
  title?: string;
  rows: readonly FeeRow[];
}

/** A list of all fees of a booking. Each product creates its own groups. */
@Component({
  selector: 'app-fee-groups',
  imports: [YuanPipe, AsyncPipe, DictValuePipe, InsuranceTypeNamePipe],
  template: `
    @for (group of groups(); track $index) {
      @if (group.heading) {
        <h3>
          <span class="mvr-tag">{{ group.heading }}</span>
        </h3>
      }
      <section>
        @if (group.title) {
          <h4>{{ group.title }}</h4>
        }
        @for (row of group.rows; track $index) {
          <p class="mvr-between">
            <span class="title">
              @if (row.isDiscount) {
                <img src="assets/icon/gp-sk/price/sale_price.svg" alt="" />
              }
              @switch (row.titleIs) {
                @case ('insuranceCode') {
                  {{ row.title | insuranceTypeName | async }}
                }
                @case ('insuranceType') {
                  {{ row.title | dictValue: 'InsuranceType' | async }}
                }
                @default {
                  {{ row.title }}
                }
              }
            </span>
            <span class="amount">
              <span class="price" [class]="row.priceColor ?? 'mvr-price'"
                >{{ row.isDiscount ? '-' : '' }}{{ row.amount | yuan: row.hasCents }}</span
              >
              @if (row.times) {
                <span class="times" [class]="row.countColor"> x {{ row.times }} </span>
              }
              {{ row.note }}
            </span>
          </p>
        }
      </section>
    }
  `,
  styleUrl: './fee-groups.component.scss',
})
export class FeeGroupsComponent {
  readonly groups = input.required<readonly FeeGroup[]>();
}
