/*
 * Shows the travel policy and approval widgets with invented violations. The trip cost form and
 * the buttons wait for the company's policy, while the overrun list stands outside that condition
 * and appears without it. Buttons open dialogs through `open`, and the reasons given in them end
 * up in `result`, which the page prints. A change of flight in the overrun list comes back to
 * `settle`, which marks the matching offer.
 */
import { AsyncPipe, JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { EmployeePickerService } from '@app/people/colleagues/employee-picker.service';
import { CorpFlightPolicyService } from '@app/policy/corp-product-policy.service';
import { HotelOverrunReasonModalComponent } from '@app/policy/hotel-overrun-reason-modal/hotel-overrun-reason-modal.component';
import { IntFlightApprovalPolicyComponent } from '@app/policy/int-flight-approval-policy/int-flight-approval-policy.component';
import { OverrunReasonPage } from '@app/policy/overrun-reason-modal/overrun-reason.page';
import { RecommendedFare } from '@app/policy/passenger-overrun-info/overrun-details';
import { PassengerOverrunInfoComponent } from '@app/policy/passenger-overrun-info/passenger-overrun-info.component';
import type { FlightTravellerPolicyCheck, SegmentOverrunInfo } from '@app/policy/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { TripCost } from '@app/approval/trip-cost/trip-cost';
import { TripCostComponent } from '@app/approval/trip-cost/trip-cost.component';

/**
 * A flight that breaks three rules at once: price, discount and advance booking. The lowest fare
 * of 1240 and the excess of 540 in the text mean a chosen fare of 1780. `offer` below repeats both
 * numbers, so change them together.
 */
const flight: SegmentOverrunInfo = {
  compareHoursInfo: {
    compareHoursOverrun: true,
    compareHoursWarningMsg: '前后2小时内最低价为￥1240，所选航班高出￥540',
  },
  discountInfo: { discountOverrun: true, discountWarningMsg: '折扣9.2折，高于标准8折' },
  preDaysInfo: { preDaysOverrun: true, preDaysWarningMsg: '未提前3天预订' },
};
/**
 * Makes two routes with separate wrappers but one shared `flight`. Both travellers below also
 * share this array, so changing one violation would change it in all four places.
 */
const routeOverruns = [1, 2].map(() => ({ overrun: true, segmentOverruns: [flight] }));
const checks: FlightTravellerPolicyCheck[] = [
  { passenger: { travellerName: '林知远' }, overrun: true, routeOverruns },
  { passenger: { travellerName: 'CHRISTOPHER ALEXANDER FITZGERALD' }, overrun: true, routeOverruns },
];
/**
 * The cast lets the sample give just these two fields. `settle` adds the others that it needs.
 */
const offer = { price: 1240, priceDiff: 540 } as RecommendedFare;

/**
 * `projectRequired` and `approvalRequired` come after the spread, so they are true here whatever
 * the company's policy says. The trip cost widget and the check button share the control `cost`:
 * the button marks it as touched.
 */
@Component({
  selector: 'app-approval-samples',
  imports: [
    AsyncPipe,
    IonButton,
    IonContent,
    JsonPipe,
    PassengerOverrunInfoComponent,
    ReactiveFormsModule,
    ThrottleClickDirective,
    TitleBarComponent,
    TripCostComponent,
  ],
  template: `
    <ion-header barTitle="差旅政策与审批" />
    <ion-content>
      @if (policy$ | async; as policy) {
        <section class="mvr-group">
          <app-trip-cost
            bizType="Flight"
            [formControl]="cost"
            [policy]="{ ...policy, projectRequired: true, approvalRequired: true }"
            [employeeId]="user()?.id ?? ''"
          />
        </section>
        <div class="mvr-card">
          <ion-button expand="block" (throttleClick)="cost.markAsTouched()">检查</ion-button>
          <ion-button expand="block" (throttleClick)="openFlightReasons(policy)">机票超标原因</ion-button>
          <ion-button expand="block" (throttleClick)="openHotelReasons()">酒店超标原因</ion-button>
          <ion-button expand="block" (throttleClick)="openRules()">国际机票差旅政策</ion-button>
          <ion-button expand="block" (throttleClick)="openTravellers()">审批单出差人</ion-button>
          <output>{{ result() | json }}</output>
        </div>
      }
      <app-passenger-overrun-info
        [overrunInfo]="checks"
        [recommendPriceInfoList]="offers()"
        (changeFlight)="settle($event)"
      />
    </ion-content>
  `,
  styles: `
    .mvr-group {
      margin: var(--mvr-gap);
    }
    ion-button {
      margin-bottom: 8px;
    }
  `,
})
export class ApprovalSamplesPage {
  private readonly windows = inject(PopWindowService);
  private readonly picker = inject(EmployeePickerService);
  private readonly router = inject(RouterService);

  /**
   * Undefined until the service emits a user. The template then passes an empty text as the
   * employee's id.
   */
  protected readonly user = toSignal(inject(AuthService).loginUserInfo);
  protected readonly policy$ = inject(CorpFlightPolicyService).getPolicyImplementMixed();
  protected readonly cost = new FormControl<Partial<TripCost>>({});
  protected readonly checks = checks;
  /**
   * One entry with an offer and one without, so that both cases are on the page.
   */
  protected readonly offers = signal<(RecommendedFare | null)[]>([offer, null]);
  protected readonly result = signal<unknown>('');

  /**
   * Puts a marked copy in place of the offer at `index`. `settle(0)` gives the offer of 1240 with
   * `ignore` and `tips`, followed by null. `settle(1)` leaves the content as it was, because null
   * has nothing to mark. The copy keeps the constant `offer` unchanged, and the new array makes
   * the signal notify the template.
   */
  protected settle(index: number): void {
    this.offers.update(offers =>
      offers.map((one, at) =>
        one && at === index ? { ...one, ignore: true, tips: '已为您更换差标内最低价航班' } : one,
      ),
    );
  }

  /**
   * Opens the dialog with all four violations but only two reasons filled in, for the low price
   * and the advance booking. The discount and the departure time start without one.
   */
  protected async openFlightReasons(policy: object): Promise<void> {
    const violations = {
      isLowPriceViolation: true,
      isDiscountViolation: true,
      isPreDaysViolation: true,
      isDepartureTimeLimit: true,
    };
    const given = { lowPriceReasonText: '客户要求同行', preDaysReasonText: '客户临时通知' };
    // Of the policy, only these two lists of reasons go to the dialog. The cast is needed because
    // the parameter's type, `object`, has no known properties.
    const { flightOverrunPriceReason, flightOverrunPreDaysReason } = policy as Record<string, unknown>;
    const lists = { flightOverrunPriceReason, flightOverrunPreDaysReason };
    // Stores whatever the dialog returns. Unlike a check for data, this also replaces an earlier
    // result with undefined if the dialog returns none.
    this.result.set((await this.open(OverrunReasonPage, { ...lists, ...violations, ...given })).data);
  }

  protected async openHotelReasons(): Promise<void> {
    const given = { overPriceReasonText: '客户指定' };
    this.result.set((await this.open(HotelOverrunReasonModalComponent, given)).data);
  }

  protected openRules(): void {
    void this.open(IntFlightApprovalPolicyComponent, {});
  }

  /**
   * The picker's settings travel through the shared service, not through the route, so they are
   * set before the navigation starts.
   */
  protected openTravellers(): void {
    this.picker.setup([], {}, 'Hotel', false, 1);
    void this.router.navigateForward('approval-passengers', true);
  }

  /**
   * Common way to open the dialogs of this page. The type admits only classes that can be created
   * without arguments, so components have to get their services through `inject`. Callers that
   * need the answer await the returned promise.
   */
  private open(component: new () => object, componentProps: object) {
    return this.windows.show({ component, componentProps: { ...componentProps } }, false);
  }
}
