/*
 * Connects the order detail template with `IntFlightOrderDetailService`, which holds the order,
 * its countdown and its allowed actions. The component derives what the template needs from the
 * service's `order` signal, so each reload updates the buttons, the approval text, the insurances
 * and the travellers together. It also passes on Ionic's page events to the service's `orderPage`,
 * and opens the pop-up windows for fees and fare rules and the alert for notes.
 */
import { AsyncPipe } from '@angular/common';
import { Component, type Type, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { AuthService } from '@app/core/session/auth.service';
import { FeeDetailListComponent } from '@app/flight/shared/fee-panel/fee-detail-list.component';
import { OrderTravellersComponent } from '@app/flight/shared/order-summary/order-travellers.component';
import { PenaltyDetailComponent } from '@app/flight/shared/penalty-detail/penalty-detail.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { PlainYuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { FoldingSectionComponent } from '@app/shared/ui/order-blocks/folding-section.component';
import { OrderHeadComponent } from '@app/shared/ui/order-blocks/order-head.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TravelTypeTagComponent } from '@app/shared/ui/order-blocks/travel-type-tag.component';
import { PayDeadlineComponent } from '@app/shared/ui/order-blocks/pay-deadline.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { buildOrderFeeDetails, insuranceEntries, ticketStates } from '../after-sales/after-sales-rules';
import { IntFlightBuildOrderPenaltyDetailComponent } from '../../shared/previews/int-flight-build-order-penalty-detail.component';
import { approvalOf } from './allowed-actions';
import { IntFlightOrderRouteBriefComponent } from './int-flight-order-route-brief.component';
import { IntFlightOrderDetailService } from './int-flight-order-detail.service';

@Component({
  selector: 'app-int-flight-order-detail',
  imports: [
    AsyncPipe,
    CustomBackButtonComponent,
    DesensitizationTextComponent,
    DictValuePipe,
    FoldingSectionComponent,
    FormatDatePipe,
    IntFlightOrderRouteBriefComponent,
    IonButton,
    IonContent,
    IonFooter,
    LoadedRecordComponent,
    OrderHeadComponent,
    OrderRowComponent,
    OrderTravellersComponent,
    PayDeadlineComponent,
    PlainYuanPipe,
    PullRefreshComponent,
    ThrottleClickDirective,
    TitleBarComponent,
    TravelTypeTagComponent,
  ],
  templateUrl: './int-flight-order-detail.page.html',
  styleUrl: './int-flight-order-detail.page.scss',
  providers: [IntFlightOrderDetailService],
})
export class IntFlightOrderDetailPage {
  /**
   * The service is listed in this component's `providers`, so each page instance has its own order
   * and countdown, which end with the page.
   */
  protected readonly detail = inject(IntFlightOrderDetailService);
  private readonly windows = inject(PopWindowService);
  private readonly alert = inject(AlertService);

  protected readonly order = this.detail.order;
  /**
   * True for members, and for civil servants who always travel for themselves. The page hides the travel type
   * from them, because all their trips are private.
   */
  protected readonly travelsForSelf = toSignal(inject(AuthService).isSk$);
  /**
   * `flags` has no value before the order has loaded, hence the empty object, which gives false.
   * One true flag is enough: an order that can only be refunded still gets its buttons.
   */
  protected readonly hasButtons = computed(() => Object.values(this.detail.flags() ?? {}).some(Boolean));
  /**
   * Read this only once an order is loaded: `approvalOf` destructures its argument and would throw
   * on undefined. As a computed signal it does nothing until it is read.
   */
  protected readonly awaited = computed(() => approvalOf(this.order()!));
  protected readonly insurances = computed(() => insuranceEntries(this.order()?.passengers ?? []));
  /**
   * The order of the fields matters. `doc` is spread after the names, so a field of the same name
   * in it wins, while `flightOrderTicketBos` comes last and can't be replaced by it. Passengers
   * without tickets get an empty list and `ticketStates` isn't called for them.
   */
  protected readonly travellers = computed(() =>
    (this.order()?.passengers ?? []).map(passenger => ({
      passenger,
      passengerName: passenger.passengerName,
      cardName: NameUtils.getName(passenger),
      belongedDeptName: passenger.belongedDeptName,
      ...passenger.doc,
      flightOrderTicketBos: passenger.tickets?.length ? ticketStates(passenger, this.order()!.routes) : [],
    })),
  );

  /**
   * Ionic keeps a page alive while another one covers it, so this runs on every return to the page
   * and not just on the first visit, unlike `ngOnInit`.
   */
  ionViewWillEnter(): void {
    this.detail.orderPage.willEnter();
  }

  ionViewWillLeave(): void {
    this.detail.orderPage.willLeave();
  }

  /**
   * Escaping has to come before the line breaks are replaced. The other way round, the inserted
   * `<br>` tags would be escaped as well and appear as text.
   */
  protected showAttentions(text: string): void {
    void this.alert.showAlertWithSingleButton({
      title: '注意事项',
      message: escapeHtml(text).replaceAll('\n', '<br>'),
      cssClass: 'mvr-alert-start',
    });
  }

  protected showFees(): void {
    this.open(FeeDetailListComponent, { details: buildOrderFeeDetails(this.order()!) });
  }

  /**
   * Opens the fare rules. `selectIndex` is the tab that opens first: 0 for refunds and changes, 1 for
   * baggage. For orders that customer service has created ("Build"), the first tab always opens.
   */
  protected showRules(selectIndex: number): void {
    const order = this.order()!;
    // An order without `bookingInfo` falls through to the ordinary fare rules.
    if (order.bookingInfo?.orderSource === 'Build') {
      this.open(IntFlightBuildOrderPenaltyDetailComponent, { order });
    } else {
      this.open(PenaltyDetailComponent, { order, selectIndex });
    }
  }

  /**
   * `componentProps` is an untyped record, so the compiler won't notice if an input of an opened
   * component is renamed; the callers above have to be changed by hand.
   */
  private open(component: Type<unknown>, componentProps: Record<string, unknown>): void {
    void this.windows.show({ component, componentProps }, false);
  }
}
