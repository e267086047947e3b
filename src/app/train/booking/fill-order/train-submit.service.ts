/*
 * Turns the state of the booking form into prices and, on submit, into an order. The prices are
 * computed signals over the ticket price, service fee, insurances and passenger count, so they
 * follow each change by themselves. `prepareOrder` first makes sure that a user who books only for
 * themselves is loaded, then validates, builds the request and hands it to
 * `TrainPlaceOrderService` together with a wait for prices that are still unknown. Values of the
 * child components arrive in `FilledForm`, whereas passengers, seats and insurances are read
 * whenever a request is built.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { Subject } from 'rxjs';
import { PendingDataService } from '@app/booking/pending-data.service';
import { questionWithoutServiceFee } from '@app/booking/service-fee';
import { ToastService } from '@app/core/feedback/toast.service';
import type { OrderInvoice } from '@app/invoice/records';
import type { FeeDetailItem } from '@app/shared/ui/fee-detail/fee-detail.component';
import type { TrainBookingRequest, TrainContactInfo } from '../../booking-records';
import { TrainTurnManualService } from '../../rail-account/train-turn-manual.service';
import type { TrainSearchContext } from '../../search-records';
import { TrainFillOrderFeeService } from '../fees/train-fill-order-fee.service';
import { bookingFeeRows, countTotalFee } from '../fees/train-fees';
import { TrainInsuranceSelectionService } from '../insurances/train-insurance-selection.service';
import { TrainFillOrderPassengerService } from '../passengers/train-fill-order-passenger.service';
import { TrainPlaceOrderService } from '../placing/train-place-order.service';
import { TrainTravelTypeService } from '../train-travel-type.service';
import { getRouteInfo, getWaitTime, fingerprintOf } from './booking-request';
import { type FillOrderSection, fillOrderErrors, missingPeople } from './fill-order-check';
import { TrainFillOrderService } from './train-fill-order.service';

/** Values of the booking form when the user taps the submit button. */
export interface FilledForm {
  contact: TrainContactInfo;
  isContactValid: boolean;
  customizeData?: string;
  /**
   * Also true if the page has no section for custom fields.
   */
  isFieldValid: boolean;
  needInvoice: boolean;
  /**
   * If this is missing while `needInvoice` is true, `checkInput` stops the order.
   */
  invoice?: OrderInvoice;
  /**
   * Empty if the page shows no 12306 account at the time of the tap.
   */
  loginUsername: string;
}

/** Calculates the total of the booking form, validates the form and builds the order request. */
@Injectable() // provided by the page
export class TrainSubmitService {
  private readonly bookingForm = inject(TrainFillOrderService);
  private readonly placeOrder = inject(TrainPlaceOrderService);
  private readonly passengers = inject(TrainFillOrderPassengerService);
  private readonly insurances = inject(TrainInsuranceSelectionService);
  private readonly fees = inject(TrainFillOrderFeeService);
  private readonly travelType = inject(TrainTravelTypeService);
  private readonly agents = inject(TrainTurnManualService);
  private readonly pendingData = inject(PendingDataService);
  private readonly toast = inject(ToastService);

  private readonly invalidSections = new Subject<FillOrderSection>();
  /** Emits the first incomplete form section after a tap on the submit button. */
  readonly invalidSection$ = this.invalidSections.asObservable();

  /** Row and letter of each seat that the user prefers, such as "1A". */
  readonly seats = signal<readonly string[]>([]);
  readonly people = this.passengers.selectedPassengers;
  readonly passengerCount = computed(() => this.people().length);
  readonly shownServiceFee = computed(() => this.fees.serviceFee());

  private readonly ticketPrice = computed(() => this.bookingForm.searchContext()?.ticketInfo?.price ?? 0);
  /**
   * Compares with undefined because a fee of 0 is a known fee: a private trip has a known total as
   * soon as the insurances have loaded.
   */
  private readonly isTotalKnown = computed(
    () => this.fees.serviceFee() !== undefined && !this.insurances.isLoading(),
  );
  /**
   * Undefined while a price is missing or nobody is selected, so that no incomplete amount passes
   * for the total. The fallback to 0 never applies here, because `isTotalKnown` has already ruled
   * out an undefined fee.
   */
  readonly total = computed(() =>
    this.isTotalKnown() && this.passengerCount()
      ? countTotalFee(
          this.ticketPrice(),
          this.fees.serviceFee() ?? 0,
          this.insurances.price(),
          this.passengerCount(),
        )
      : undefined,
  );
  /**
   * Depends on `total` so that the rows and the total appear together: with no passengers, for
   * instance, the total is undefined and the list is empty.
   */
  readonly feeDetails = computed((): FeeDetailItem[] =>
    this.total() === undefined
      ? []
      : bookingFeeRows(
          this.ticketPrice(),
          this.fees.serviceFee() ?? 0,
          this.insurances.chosen(),
          this.passengerCount(),
        ),
  );
  /** Asks for invoice data if there is a fee or an insurance that the organisation's credit doesn't pay. */
  readonly showInvoice = computed(
    () =>
      ((this.fees.serviceFee() ?? 0) > 0 || this.insurances.price() > 0) &&
      !(this.travelType.isOnBusiness && this.bookingForm.corpTrainPolicy()?.creditEnableMixed),
  );

  /**
   * Does nothing before the train is known. The passenger check comes before `checkInput`, because
   * a user who can't choose passengers would otherwise be told to choose one.
   */
  prepareOrder(form: FilledForm): void {
    const context = this.bookingForm.searchContext();
    if (!context) return;
    if (this.bookingForm.isSelfBookingOnly() && !this.passengerCount()) {
      // The user may book only for themselves, but their record failed to load: load it again.
      this.passengers.addSelf(this.bookingForm.user()!.id);
      return void this.toast.showToast('正在加载乘客信息，请稍候');
    }
    if (!this.checkInput(form)) return;
    // Holds the passengers, seats and insurances as they are now, and supplies the names for the
    // fingerprint. The `order` callback below builds the request anew from the same `form`, but
    // with the passengers, seats and insurances of that later moment.
    const request = this.prepareRequest(context, form);
    this.placeOrder.book(request, {
      fingerprint: fingerprintOf(context, request.passengers),
      foundAt: context.foundAt,
      preOrderChecks$: this.pendingData.wait({
        isKnown: this.isTotalKnown,
        // Covers both things that `isTotalKnown` depends on. Only the service fee is requested
        // again by `loadMissing`; insurances that are still loading are just waited for.
        isLoading: () => this.insurances.isLoading() || this.fees.isLoading(),
        loadMissing: () => {
          if (this.fees.serviceFee() === undefined) this.fees.loadMissing();
        },
        // The app may choose a default insurance meanwhile. And the fee may need an invoice, which the form then
        // shows: the user can't add one after the order.
        order: () => [this.prepareRequest(context, form), this.showInvoice()],
        goOnWithout: questionWithoutServiceFee,
      }),
      destroyed$: this.bookingForm.destroyed$,
      waitTime: getWaitTime(context),
      wasGreenChannel: !!this.bookingForm.corpTrainPolicy()?.wasGreenChannel,
    });
  }

  /**
   * Returns true if nothing is missing. Otherwise it shows all messages in one toast but reports
   * just one section. Example: with no passengers and an invalid contact, the toast has the lines
   * for `nobody` and `contact`, and the section is 'people', which comes first in the order of
   * sections.
   */
  private checkInput(form: FilledForm): boolean {
    // Missing invoice data counts only if the user wants an invoice. With an empty passenger list
    // just `nobody` is true, since `some` returns false for an empty array.
    const missing = {
      invoice: form.needInvoice && !form.invoice,
      contact: !form.isContactValid,
      customField: !form.isFieldValid,
      ...missingPeople(this.people()),
    };
    const messages = fillOrderErrors.textsOf(missing);
    if (messages.length) void this.toast.showToast(messages.join('\n'));
    const invalidSection = fillOrderErrors.firstOf(missing);
    if (invalidSection) this.invalidSections.next(invalidSection);
    return !messages.length;
  }

  /**
   * Reads the current state at each call, so two calls with the same `form` can differ. The seats
   * and the invoice are copied, which gives each request its own array and object. Optional keys
   * are left out rather than set to undefined; `customizeData` is compared with undefined so that
   * an empty string is still sent.
   */
  private prepareRequest(context: TrainSearchContext, form: FilledForm): TrainBookingRequest {
    return {
      ...(form.invoice && { invoice: { ...form.invoice } }),
      acceptNoSeat: true,
      chooseSeats: [...this.seats()],
      contact: form.contact,
      passengers: this.passengers.getBookingPassengers(this.insurances.requestLines()),
      route: getRouteInfo(context),
      travelType: this.travelType.travelType,
      ...(form.needInvoice && { reimbursementType: 'Electronic' }),
      ...(form.customizeData !== undefined && { customizeData: form.customizeData }),
      placeBySelf: !!context.placeBySelf,
      loginUsername: form.loginUsername,
      turnToManualBooking: this.agents.turnToManualBooking,
    };
  }
}
