/*
 * Shows the passengers of an order as a card with one row each: name, department, document type
 * and number. The parent can add content to each row through the `more` template, which receives
 * the row's passenger as its implicit value. A tap on a row's arrow hands that passenger back
 * through `show`.
 */
import { AsyncPipe, NgTemplateOutlet } from '@angular/common';
import { Component, type TemplateRef, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import type { FlightOrderPassenger } from '../../shared/order-records';

/**
 * Rows are tracked by position, so the same passenger may occur twice. If the list is reordered,
 * the row elements stay in place and get new data, and so does the content from `more`.
 */
@Component({
  selector: 'app-order-passenger-list',
  imports: [AsyncPipe, DesensitizationTextComponent, DictValuePipe, NgTemplateOutlet, ThrottleClickDirective],
  template: `
    <h2>乘机人</h2>
    @for (passenger of passengers(); track $index) {
      <div class="passenger mvr-row">
        <div class="mvr-grow">
          <b>{{ passenger.passengerName }}</b>
          <span class="mvr-note">{{ passenger.belongedDeptName }}</span>
          <div class="doc">
            {{ passenger.docType | dictValue: 'DocType' | async }}
            <desensitization-text [text]="passenger.docNo" [cipherText]="passenger.docNoCiphertext" />
          </div>
          @if (more(); as more) {
            <ng-container *ngTemplateOutlet="more; context: { $implicit: passenger }" />
          }
        </div>
        @if (canShowDetail() === 'show') {
          <button
            class="mvr-plain-button"
            type="button"
            [attr.aria-label]="passenger.passengerName + '的详情'"
            (throttleClick)="show.emit(passenger)"
          >
            <img src="assets/icon/common/right-arrow.png" alt="" />
          </button>
        }
      </div>
    }
  `,
  styles: `
    .passenger {
      padding: 10px 0;
      overflow-wrap: anywhere;
    }
    .passenger:last-child {
      padding-bottom: 0;
    }
    .passenger + .passenger {
      border-top: 1px solid var(--mvr-line);
    }
    b {
      margin-inline-end: 6px;
      font-weight: 500;
    }
    .doc {
      display: flex;
      flex-wrap: wrap;
      gap: 0 8px;
      margin-top: 4px;
      color: var(--mvr-text-2);
      font-size: 13px;
    }
    button {
      width: 44px;
      padding: 0;
      text-align: end;
    }
    img {
      width: 16px;
      height: 16px;
    }
  `,
  host: { class: 'mvr-card', style: 'display: block' },
})
export class OrderPassengerListComponent {
  /**
   * An empty list leaves only the card's heading.
   */
  readonly passengers = input<readonly FlightOrderPassenger[]>([]);
  /**
   * With 'hidden', the arrow button isn't rendered at all, so `show` can't emit.
   */
  readonly canShowDetail = input<'show' | 'hidden'>('show');
  /** The template for additional content below each passenger. */
  readonly more = input<TemplateRef<{ $implicit: FlightOrderPassenger }>>();
  /**
   * Emits the very object from `passengers`, on throttled taps. What opens then is up to the
   * parent.
   */
  readonly show = output<FlightOrderPassenger>();
}
