/*
 * Connects the template of the order page with the services that do the work. `OrderDetailService`
 * holds the order and its flags as signals, from which the page computes what to show. A press of
 * a button goes through one table to the service for operations or the one for replacement
 * flights. The page passes Ionic's enter and leave events on to the services, and the injected
 * variant supplies what differs between corporate and government users.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { TelService } from '@app/core/common/tel.service';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { InsuranceTypeNamePipe } from '@app/shared/format/pipes/insurance-type-name.pipe';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { CountDownTextComponent } from '@app/shared/ui/count-down-text/count-down-text.component';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { FoldingSectionComponent } from '@app/shared/ui/order-blocks/folding-section.component';
import { OrderContactComponent } from '@app/shared/ui/order-blocks/order-contact.component';
import { PaymentInfoComponent } from '@app/shared/ui/order-blocks/payment-info.component';
import { OrderHeadComponent } from '@app/shared/ui/order-blocks/order-head.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TravelTypeTagComponent } from '@app/shared/ui/order-blocks/travel-type-tag.component';
import { SlideCoverComponent } from '@app/shared/ui/slide-cover/slide-cover.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { PullRefreshComponent } from '@app/shared/ui/pull-refresh/pull-refresh.component';
import { FareRulesModalService } from '../../shared/fare-rules-modal.service';
import { FlightOrderFeeDetailComponent } from '../../shared/fee-panel/flight-order-fee-detail.component';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { OrderFlightPreviewComponent } from '../../shared/flight-view/order-flight-preview.component';
import { FlightOrderRouteBriefComponent } from '../../shared/order-summary/flight-order-route-brief.component';
import type { FlightOrderPassenger } from '../../shared/order-records';
import { AlertFlightInfoComponent } from '../alert-flight-info/alert-flight-info.component';
import { FlightOrderInvoiceInfoComponent } from '../flight-order-invoice-info.component';
import { type OrderButton, OrderButtonsComponent } from './order-buttons.component';
import { OrderDetailVariant } from './order-detail-variant';
import { OrderDetailService } from './order-detail.service';
import { identityCheckOf } from './allowed-actions';
import { purchasedInsurances } from '@app/shared/format/flight/purchased-insurances';
import { OrderOperationsService } from './order-operations.service';
import { OrderTravellersComponent } from '../../shared/order-summary/order-travellers.component';
import { ReplacementService } from './replacement.service';
import { VoucherService } from './voucher.service';

/** The page of a flight order with all its actions, for corporate and government users. */
@Component({
  selector: 'app-order-detail',
  imports: [
    YuanPipe,
    AlertFlightInfoComponent,
    AsyncPipe,
    CountDownTextComponent,
    CustomBackButtonComponent,
    DictValuePipe,
    FlightOrderFeeDetailComponent,
    FlightOrderInvoiceInfoComponent,
    FlightOrderRouteBriefComponent,
    FoldingSectionComponent,
    InsuranceTypeNamePipe,
    IonContent,
    IonFooter,
    PullRefreshComponent,
    LoadedRecordComponent,
    OrderButtonsComponent,
    OrderContactComponent,
    OrderHeadComponent,
    PaymentInfoComponent,
    OrderRowComponent,
    OrderTravellersComponent,
    SlideCoverComponent,
    ThrottleClickDirective,
    TravelTypeTagComponent,
    TitleBarComponent,
  ],
  templateUrl: './order-detail.page.html',
  styleUrl: './order-detail.page.scss',
  providers: [OrderDetailService, OrderOperationsService, ReplacementService, VoucherService],
})
export class OrderDetailsPageComponent {
  /**
   * The component provides this service and the next three itself, so each instance of the page
   * has its own order, operations, replacement search and voucher state.
   */
  protected readonly state = inject(OrderDetailService);
  protected readonly operations = inject(OrderOperationsService);
  protected readonly replacement = inject(ReplacementService);
  protected readonly voucher = inject(VoucherService);
  /**
   * Not among the component's own providers: an injector above it must supply
   * `tmcOrderDetailVariant` or `govOrderDetailVariant`, or the page can't be created.
   */
  protected readonly orderDetailVariant = inject(OrderDetailVariant);
  protected readonly rulesModal = inject(FareRulesModalService);
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(RouterService);
  private readonly windows = inject(PopWindowService);
  protected readonly tel = inject(TelService);

  /**
   * The same signal as in the service, not a copy. Fields are initialised from top to bottom, so
   * this line must stay below `state`.
   */
  protected readonly order = this.state.order;
  /**
   * True for members, and for civil servants who always travel for themselves. The page hides the travel type
   * from them, because all their trips are private.
   */
  protected readonly travelsForSelf = toSignal(inject(AuthService).isSk$);
  protected readonly isShowFeeDetails = signal(false);
  /**
   * One route gives false and two give true. An order that hasn't loaded counts as 0 routes and
   * gives false.
   */
  protected readonly isRoundTrip = computed(() => (this.order()?.routes.length ?? 0) > 1);
  /**
   * The `!` only silences the compiler. A computed signal runs when it is first read, so the
   * template may read this one only once the order is there.
   */
  protected readonly insurances = computed(() => purchasedInsurances(this.order()!));
  /**
   * Whether the user has requested the reimbursement voucher. If not, the gateway may send an address without
   * any text.
   */
  protected readonly hasDelivery = computed(() =>
    Object.values(this.order()?.distributionSummary?.distribution ?? {}).some(Boolean),
  );
  /**
   * Decides whether the page has any button to offer. An invalid price is enough, since it brings
   * two buttons of its own. Otherwise the buttons must be known and at least one flag must be set;
   * missing flags count as none.
   */
  protected readonly hasButtons = computed(
    () =>
      this.replacement.isPriceInvalid() ||
      (this.state.areButtonsKnown() && Object.values(this.state.flags() ?? {}).some(Boolean)),
  );
  /**
   * Corporate users never get this notice, even if their order has a check status. For government
   * users it stays undefined until the order has loaded.
   */
  protected readonly identityCheck = computed(() => {
    const order = this.order();
    return this.orderDetailVariant.isGov && order ? identityCheckOf(order) : undefined;
  });

  /**
   * The `Record` type makes the compiler demand an entry for every `OrderButton`. The arrow
   * functions put off each call until a press; without them, the actions would run while the page
   * is being created.
   */
  private readonly actions: Record<OrderButton, () => void> = {
    cancel: () => this.operations.cancelOrder(),
    pay: () => this.operations.payOrder(),
    return: () => this.operations.returnOrder(),
    change: () => this.operations.changeOrder(),
    checkIn: () => this.operations.netCheckin(),
    search: () => this.replacement.searchAgain(),
    home: () => void this.router.navigateRoot(this.urlsAndKeys.home),
  };

  /**
   * Ionic keeps a page alive beneath the one pushed on top of it, so this hook also runs when the
   * user comes back, when `ngOnInit` wouldn't.
   */
  ionViewWillEnter(): void {
    const { orderPage } = this.state;
    orderPage.willEnter();
    // The search for replacement flights starts only if the URL carries `priceInvalid` with a
    // non-empty value. It takes the order's id from `orderPage`, after `willEnter` has run.
    if (this.route.snapshot.queryParams['priceInvalid']) this.replacement.lookFor(orderPage.orderId);
  }

  /**
   * Runs after the page transition has finished, unlike `ionViewWillEnter`, which runs before it.
   */
  ionViewDidEnter(): void {
    this.voucher.didEnter();
  }

  /**
   * The counterpart of `willEnter`. Ionic calls it even if the page stays in the stack, where it
   * isn't destroyed and `ngOnDestroy` doesn't run.
   */
  ionViewWillLeave(): void {
    this.state.orderPage.willLeave();
  }

  protected press(button: OrderButton): void {
    this.actions[button]();
  }

  /**
   * Loads the order only. It doesn't repeat the search for replacement flights, which starts on
   * entering the page.
   */
  protected onRefresh(): void {
    this.state.record.load();
  }

  protected previewFlights(): void {
    // `routes` is read at the moment of the press, so the window gets the flights of the order as
    // last loaded.
    const componentProps = { flights: this.order()?.routes };
    void this.windows.show({ component: OrderFlightPreviewComponent, componentProps });
  }

  /**
   * Hands over just the one passenger, under the key `passenger`, as data for the page at
   * `passenger-details`.
   */
  protected showPassengerDetail(passenger: FlightOrderPassenger): void {
    this.operations.open('passenger', passenger, 'passenger-details');
  }

  protected goToInsuranceDetailPage(): void {
    // Passes the whole order, because the insurance page needs both its passengers and its routes
    // to match policies with flights. The key must be the one that `FlightInsuranceDetailPage`
    // reads.
    this.operations.open(FlightOrderDataKeys.insurance, this.order(), 'insurance-detail');
  }
}
