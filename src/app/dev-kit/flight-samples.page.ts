/*
 * Shows the flight widgets with fixed data: some stand on the page itself, and the rest open in a
 * window from a row of button descriptions. The flights and the order come from `sample-flights`;
 * the fields here add what the widgets need beside them, such as insurances, fares and passenger
 * counts. A button's entry goes to `open`, which shows its component through `PopWindowService`,
 * waits until the window gives its result and puts that into `answer` as text. The fields are
 * initialized from top to bottom and some read earlier ones, so their order matters.
 */
import { Component, Type, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import type { FlightInsuranceProduct } from '@app/flight/shared/booking-records';
import { FlightRuleComponent } from '@app/flight/shared/carriage-rules/flight-rule.component';
import { BunkPriceVerifyLoadingComponent } from '@app/flight/booking/confirmations/bunk-price-verify-loading.component';
import { FlightConflictsTipComponent } from '@app/flight/booking/confirmations/flight-conflicts-tip.component';
import { FlightTimeChangedModalComponent } from '@app/flight/booking/confirmations/flight-time-changed-modal.component';
import { PurchaseExternalConfirmComponent } from '@app/flight/shared/purchase-external-confirm/purchase-external-confirm.component';
import { ChangeFeeDetailComponent } from '@app/flight/shared/fee-panel/change-fee-detail.component';
import { FlightFeeDetailComponent } from '@app/flight/shared/fee-panel/flight-fee-detail.component';
import { FlightOrderFeeDetailComponent } from '@app/flight/shared/fee-panel/flight-order-fee-detail.component';
import { faresOf, feeDetailsOf } from '@app/flight/shared/fees';
import { FlightBriefComponent } from '@app/flight/booking/fill-order/flight-brief.component';
import { FlightPreviewComponent } from '@app/flight/shared/flight-view/flight-preview.component';
import { OrderFlightPreviewComponent } from '@app/flight/shared/flight-view/order-flight-preview.component';
import { BankCardRecognitionComponent } from '@app/flight/gov-booking/identity-check/bank-card-recognition.component';
import { PassengerRecognitionComponent } from '@app/flight/gov-booking/identity-check/passenger-recognition.component';
import { InsuranceSelectorComponent } from '@app/booking/insurance/insurance-selector.component';
import { FlightChangeRouteBriefComponent } from '@app/flight/booking/change-order/flight-change-route-brief.component';
import { FlightOrderRouteBriefComponent } from '@app/flight/shared/order-summary/flight-order-route-brief.component';
import { OrderContactInfoComponent } from '@app/flight/booking/pay/order-contact-info.component';
import { OrderPassengerListComponent } from '@app/flight/booking/pay/order-passenger-list.component';
import { FlightFillOrderTravelTypeComponent } from '@app/flight/shared/travel-type/flight-fill-order-travel-type.component';
import { PenaltyDetailComponent } from '@app/flight/shared/penalty-detail/penalty-detail.component';
import { FeeDetailListComponent } from '@app/flight/shared/fee-panel/fee-detail-list.component';
import { internationalRoute, order, trips } from './sample-flights';

/** The shared widgets of the flight pages, for developers. */
@Component({
  selector: 'app-flight-samples',
  imports: [
    ChangeFeeDetailComponent,
    FlightBriefComponent,
    FlightChangeRouteBriefComponent,
    FlightFeeDetailComponent,
    FlightFillOrderTravelTypeComponent,
    FlightOrderFeeDetailComponent,
    FlightOrderRouteBriefComponent,
    FlightRuleComponent,
    InsuranceSelectorComponent,
    IonButton,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    OrderContactInfoComponent,
    OrderPassengerListComponent,
  ],
  templateUrl: './flight-samples.page.html',
})
export class FlightSamplesPage {
  protected readonly trips = trips;
  protected readonly order = order;
  protected readonly isOnBusiness = signal(true);
  /**
   * Prices are strings here, while the fares and fees further down are numbers. `chosen` picks
   * from this list by position, so a new product put in front changes which one starts out
   * selected.
   */
  protected readonly insurances: FlightInsuranceProduct[] = [
    {
      code: 'FLIGHT_ACCIDENT_20',
      insuranceType: 'FlightAccident',
      price: '20',
      description: '最高赔付50万元。',
    },
    { code: 'FLIGHT_DELAY_25', insuranceType: 'FlightDelay', price: '30', description: '延误2小时起赔。' },
  ];
  /**
   * Must stay below `insurances`, which it reads while the page is being constructed. It holds the
   * very object from that list, not a copy, so a comparison by identity finds it among the
   * products on offer.
   */
  protected readonly chosen = signal<readonly FlightInsuranceProduct[]>([this.insurances[1]]);
  /**
   * Fares for two adults and one child on two flights. `faresOf` is spread first, so the `child`
   * list and the counts given here win over keys of the same name. The child list has one fare for
   * each entry of `trips`: 590 beside the adult fare of 1180, and 6300 beside 12600.5.
   */
  protected readonly details = feeDetailsOf(
    {
      ...faresOf(trips),
      child: [{ factBunkPrice: 590 }, { factBunkPrice: 6300 }],
      adultCount: 2,
      childCount: 1,
    },
    [15, 15],
  );
  /**
   * The amounts are per kind of passenger, under the same keys as in `counts`. They include a
   * fraction, 50.5, and a zero, so both cases can be seen on one page.
   */
  protected readonly balances = {
    adult: { ticketFee: 100, changeTicketFee: 50.5, serviceFee: 20 },
    child: { ticketFee: 60, changeTicketFee: 0, serviceFee: 20 },
  };
  /**
   * Two adults and one child, the same mix as the passengers of the sample order. The keys are
   * plain strings, so the compiler does not notice when one of them no longer matches `balances`.
   */
  protected readonly counts = new Map([
    ['adult', 2],
    ['child', 1],
  ]);
  /**
   * Result of the window closed last, as JSON text. It keeps the previous result while the next
   * window is open, because `open` writes it only after the wait.
   */
  protected readonly answer = signal('');

  private readonly windows = inject(PopWindowService);
  /**
   * Takes over only the name and the document from each passenger of the order and gives all of
   * them the same bank code. Must be set before `buttons`, which passes the full list to one
   * window and its first entry to another.
   */
  private readonly people = order.passengers.map(({ passengerName, docNo, docType }) => ({
    passengerName,
    docNo,
    docType,
    verifyIdentityBankCode: 'ICBC',
  }));

  /**
   * Each entry names a component and the inputs it is opened with; a component that needs none
   * leaves `componentProps` out. The props are built once with the page, so opening a window a
   * second time hands it the same objects, and a change the window made to them would still be
   * there. `Type<unknown>` allows unrelated components in one list, at the price that the compiler
   * does not compare the props with the inputs.
   */
  protected readonly buttons: { text: string; component: Type<unknown>; componentProps?: object }[] = [
    {
      text: '所选航班',
      component: FlightPreviewComponent,
      componentProps: { flights: trips.map(trip => trip.flightInfo) },
    },
    { text: '订单航班', component: OrderFlightPreviewComponent, componentProps: { flights: order.routes } },
    { text: '验证舱位', component: BunkPriceVerifyLoadingComponent, componentProps: { order } },
    {
      text: '重复预订',
      component: FlightConflictsTipComponent,
      componentProps: {
        options: { tips: ['林知远已预订同日航班MU5101', '林小舟已预订同日航班MU5101'], canBook: true },
      },
    },
    {
      text: '时间变更',
      component: FlightTimeChangedModalComponent,
      componentProps: { message: 'MU5101起飞时间由07:30变更为08:05' },
    },
    { text: '外采特价', component: PurchaseExternalConfirmComponent },
    {
      text: '核验乘机人',
      component: PassengerRecognitionComponent,
      componentProps: { passengers: this.people },
    },
    {
      text: '国际退改',
      component: PenaltyDetailComponent,
      componentProps: { flights: [{ route: internationalRoute }] },
    },
    {
      text: '国际费用',
      component: FeeDetailListComponent,
      componentProps: {
        details: {
          title: '订单明细',
          list: [{ title: '成人', items: [{ title: '票价', price: 5230, count: 2 }] }],
        },
        totalPriceDiscount: 120,
      },
    },
    {
      text: '核验公务卡',
      component: BankCardRecognitionComponent,
      componentProps: { passengers: this.people.slice(0, 1) },
    },
  ];

  protected async open({ component, componentProps }: (typeof this.buttons)[number]): Promise<void> {
    // The casts to `never` fit whatever parameter types `show` declares, because the list has lost
    // the exact component type. A misspelt input name therefore shows up only when the window is
    // opened.
    const { data } = await this.windows.show({
      component: component as never,
      componentProps: componentProps as never,
    });
    // `JSON.stringify` gives `undefined` for `undefined`, which the signal of strings cannot take,
    // so a window closed without data clears the text. A result of `null` appears as the word
    // null, and `false` as false.
    this.answer.set(JSON.stringify(data) ?? '');
  }
}
