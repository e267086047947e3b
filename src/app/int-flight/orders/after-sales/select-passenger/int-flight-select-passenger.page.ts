/*
 * Lets the user tick the passengers of a refund or change and, for a refund, say whether it is
 * voluntary. The order and the operation type come from IntFlightAfterSalesState, and the rules in
 * after-sales-rules decide who is blocked and how each name is shown. Ticks live in a signal of
 * ids until the user goes on. Then they are written into the stored order, where the next page
 * finds them, while the type and the kind of refund travel in the address.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { RouterService } from '@app/core/navigation/router.service';
import { FlightOperateType } from '@app/policy/corp-product-policy.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { getOperationPolicyText, isPassengerOperationBlocked, ticketNameIn } from '../after-sales-rules';
import { IntFlightAfterSalesState } from '../int-flight-after-sales-state.service';
import { StepHeadComponent } from '../step-head.component';

/**
 * The `value` of the tapped entry goes into the `voluntary` signal and from there into the address
 * of the next page.
 */
const returnTypes = [
  { value: true, label: '自愿退票', tip: '按航空公司退改规则收费' },
  {
    value: false,
    label: '非自愿退票',
    tip: '需等待航空公司审核，客服将通知您航空公司的审核结果，如果审核不通过，需要按航空公司退改规则收费',
  },
];

/** The page on which the user chooses the passengers of a refund or change. */
@Component({
  selector: 'app-int-flight-select-passenger',
  imports: [IonButton, IonContent, IonFooter, StepHeadComponent, ThrottleClickDirective, TitleBarComponent],
  template: `
    <ion-header [barTitle]="'申请' + title" />
    <ion-content>
      @if (isRefund) {
        <section class="mvr-card" role="radiogroup" aria-labelledby="return-type">
          <h2 id="return-type">选择退票类型：</h2>
          @for (kind of returnTypes; track kind.value) {
            <button
              type="button"
              class="mvr-plain-button mvr-round"
              role="radio"
              [attr.aria-checked]="voluntary() === kind.value"
              (click)="voluntary.set(kind.value)"
            >
              <span class="mvr-grow">
                {{ kind.label }}
                <small>{{ kind.tip }}</small>
              </span>
            </button>
          }
        </section>
      }
      @if (order()?.isSeparate) {
        <section class="mvr-card">
          <p>{{ title }}规则：{{ rule() }}</p>
          <p class="mvr-hint">因航司政策，以下乘机人需要分开提交{{ title }}申请</p>
        </section>
      }
      @if (passengers().length) {
        <section class="mvr-card">
          <app-step-head number="1">选择乘机人</app-step-head>
          @for (passenger of passengers(); track passenger.id) {
            <button
              type="button"
              class="mvr-plain-button mvr-round"
              role="checkbox"
              [disabled]="passenger.isBlocked"
              [attr.aria-checked]="passengerIds().includes(passenger.id)"
              (click)="selectPassenger(passenger.id)"
            >
              <span class="mvr-grow">{{ passenger.name }}</span>
              @if (passenger.isBlocked) {
                <small>不可{{ title }}</small>
              }
            </button>
          }
        </section>
      }
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button [disabled]="!passengerIds().length" (throttleClick)="goNext()">下一步</ion-button>
      </div>
    </ion-footer>
  `,
  styles: `
    h2 {
      margin-bottom: 4px;
    }
    button {
      width: 100%;
      padding: 8px 0;
      font-size: 15px;

      &:disabled {
        color: var(--mvr-text-3);
      }
    }
    small {
      display: block;
      margin-top: 2px;
      color: var(--mvr-text-2);
      font-size: 12px;
    }
    p {
      margin: 0;
      font-size: 14px;
      white-space: pre-line;

      + p {
        margin-top: 8px;
      }
    }
  `,
  providers: [IntFlightAfterSalesState],
})
export class IntFlightSelectPassengerPage {
  private readonly afterSales = inject(IntFlightAfterSalesState);
  private readonly router = inject(RouterService);

  protected readonly returnTypes = returnTypes;
  protected readonly title = this.afterSales.title;
  protected readonly order = this.afterSales.order;
  /**
   * Any other type, even a missing one, counts as no refund: the choice of refund type is then
   * hidden.
   */
  protected readonly isRefund = this.afterSales.type === FlightOperateType.TicketReturn;
  /**
   * A voluntary refund is preselected, so the user has to act only for an involuntary one.
   */
  protected readonly voluntary = signal(true);
  /**
   * Empty until the order is read, and also if its policy has no text for this operation.
   */
  protected readonly rule = computed(() =>
    getOperationPolicyText(this.afterSales.type, this.order()?.policy),
  );
  /**
   * The list is empty until the order is read. The callback runs only for passengers of an
   * existing order, so `order()!` holds there. Blocked passengers stay in the list, but their
   * buttons are disabled.
   */
  protected readonly passengers = computed(() =>
    (this.order()?.passengers ?? []).map(passenger => ({
      id: passenger.passengerId,
      name: ticketNameIn(this.order()!, passenger),
      isBlocked: isPassengerOperationBlocked(passenger, this.afterSales.type),
    })),
  );
  /** Ids of the ticked passengers, in the order of the passenger list. */
  protected readonly passengerIds = signal<readonly string[]>([]);

  constructor() {
    // Not awaited: the page appears at once and is left later if the order turns out to be
    // missing.
    void this.afterSales.leaveUnlessReady();
  }

  /**
   * Ticks or unticks a passenger. If the order needs separate requests, a new tick replaces the
   * old one, so at most one id is ever chosen.
   */
  protected selectPassenger(id: string): void {
    const chosen = this.passengerIds();
    const isChosen = chosen.includes(id);
    if (this.order()?.isSeparate) return this.passengerIds.set(isChosen ? [] : [id]);
    // Filters the full list instead of appending the id, which keeps the order of the list. With
    // passengers A, B, C and only C ticked, a tap on A gives [A, C], not [C, A].
    this.passengerIds.set(
      this.passengers()
        .map(passenger => passenger.id)
        .filter(other => (other === id ? !isChosen : chosen.includes(other))),
    );
  }

  /**
   * Runs only from a button that is disabled without a ticked passenger. A tick needs a loaded
   * order, so `order()!` holds.
   */
  protected async goNext(): Promise<void> {
    const passengerIds = this.passengerIds();
    // `isSelected` is set for each passenger, also to false, so that ticks stored on an earlier
    // visit don't survive.
    const passengers = this.order()!.passengers.map(passenger => ({
      ...passenger,
      isSelected: passengerIds.includes(passenger.passengerId),
    }));
    // Must finish before the navigation, because the next page reads the stored order as soon as
    // it is created.
    await this.afterSales.keep({ passengers });
    const { type } = this.afterSales;
    // For a change this is false, and the next page uses the value only for refunds.
    const voluntary = this.isRefund && this.voluntary();
    await this.router.pushBeside('segment', { queryParams: { type, voluntary } });
  }
}
