/*
 * Gives the booking pages one way to read the travel policy of a product, while subclasses fill in
 * what differs: the product's type, the policy to display, the check of a booking and the mix of
 * settings. The base class requests the organisation's settings for `bizType` together with the
 * employee's settings, and hands both to the subclass's `mix`. Lists of reasons are picked from
 * the same organisation settings. These services keep no result, so separate calls ask the query
 * service separately.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map, of } from 'rxjs';
import type { BizType } from '@app/core/constants';
import type { ValueOf } from '@app/core/constants/value-of';
import type { RequestOptions } from '@app/core/http/api-http-client';
import type { EmployeeBookingConfig } from '@app/core/session/records';
import { PolicyDisplayHttpService } from './policy-display-http.service';
import { PolicyExecuteCheckHttpService } from './policy-execute-check-http.service';
import { PolicyExecuteQueryHttpService } from './policy-execute-query-http.service';
import { mixPolicy, reasonsInForce, withInsuranceFlags } from './policy-implement';
import type {
  CorpBookingImplement,
  FlightPolicyImplementMixed,
  HotelPolicyImplementMixed,
  PolicyImplementMixed,
  TrainPolicyImplementMixed,
} from './policy-implement';
import type {
  FlightCheckRequest,
  FlightTravellerPolicyCheck,
  HotelCheckRequest,
  HotelPolicyConfig,
  HotelTravellerPolicyCheck,
  OverrunReasonOptions,
  ProductTravelPolicy,
} from './records';

/** The requests that a user can make for a booked flight: a refund or a ticket change. */
export const FlightOperateType = { TicketReturn: 'TicketReturn', TicketChange: 'TicketChange' } as const;
/**
 * Shares its name with the constant above, which TypeScript allows for a type and a value. One
 * import therefore serves for comparing values and for typing parameters.
 */
export type FlightOperateType = ValueOf<typeof FlightOperateType>;

/**
 * Loads the travel policy of one product for its booking pages. The policy is requested for each booking,
 * since it may have changed since the last one.
 */
export abstract class CorpProductPolicyService<Mixed extends PolicyImplementMixed = PolicyImplementMixed> {
  /**
   * Read only when a request is built. The constructor of this class must not use it, since the
   * field initialisers of a subclass run later.
   */
  abstract readonly bizType: BizType;
  /**
   * `query` supplies the settings, `check` judges a booking, and `display` supplies the policy
   * that is shown to the user.
   */
  protected readonly query = inject(PolicyExecuteQueryHttpService);
  protected readonly check = inject(PolicyExecuteCheckHttpService);
  protected readonly display = inject(PolicyDisplayHttpService);

  /** Emits the product's travel policy, for pages that show it to the user. */
  abstract getCorpPolicyDetail(body?: object): Observable<ProductTravelPolicy<unknown>>;
  /**
   * Lets the gateway check whether the travellers' booking violates the policy. For trains and international
   * flights, it emits one empty value.
   */
  abstract overrunAsyncValidator(request?: unknown): Observable<unknown>;
  /**
   * Combines both sets of settings into the shape that the product's pages use. It runs after both
   * responses have arrived, and the employee's settings may be an empty object.
   */
  protected abstract mix(setting: CorpBookingImplement, employee: EmployeeBookingConfig): Mixed;

  /**
   * The organisation's settings for this product, after `withInsuranceFlags`. Both the mix and the
   * lists of reasons start from here, so a change to this method affects both.
   */
  getCorpPolicyImplement(options?: RequestOptions): Observable<CorpBookingImplement> {
    return this.query
      .getCorpBookingSetting(this.bizType, undefined, undefined, options)
      .pipe(map(withInsuranceFlags));
  }

  /** The response is empty for employees without booking settings. */
  getEmployeeBookingPolicy(options?: RequestOptions): Observable<EmployeeBookingConfig> {
    // Replacing an empty response with `{}` lets `mix` read fields without a null check.
    // `creditEnabled` is then undefined, and the flight mix turns it into false.
    return this.query
      .getEmployeeBookingConfig(undefined, undefined, options)
      .pipe(map(config => config ?? {}));
  }

  /**
   * Emits at most once, after both requests have completed. If either fails, the error goes to the
   * caller and no half-filled mix is emitted.
   */
  getPolicyImplementMixed(options?: RequestOptions): Observable<Mixed> {
    // `forkJoin` starts both requests together, so the wait is that of the slower one, not the
    // sum. The order of the array must match the destructuring below.
    return forkJoin([this.getCorpPolicyImplement(options), this.getEmployeeBookingPolicy(options)]).pipe(
      map(([setting, employee]) => this.mix(setting, employee)),
    );
  }

  /**
   * Common path for the methods that return a single list of reasons. An unset list comes out as
   * `undefined`, not as an empty list, and callers have to handle that.
   */
  protected reason(
    pick: (setting: CorpBookingImplement) => OverrunReasonOptions | undefined,
  ): Observable<OverrunReasonOptions | undefined> {
    return this.getCorpPolicyImplement().pipe(map(pick));
  }

  /**
   * Kept in the base class because the services for domestic and international flights both offer
   * it. Each reads the settings of its own `bizType`.
   */
  protected operateReason(type: FlightOperateType): Observable<OverrunReasonOptions | undefined> {
    // A value that is neither of the two types gives `undefined`, instead of falling through to
    // the reasons for a refund.
    return this.reason(setting => {
      if (type === FlightOperateType.TicketChange) return setting.flightTicketChangeReason;
      return type === FlightOperateType.TicketReturn ? setting.flightTicketReturnReason : undefined;
    });
  }
}

@Injectable({ providedIn: 'root' })
export class CorpFlightPolicyService extends CorpProductPolicyService<FlightPolicyImplementMixed> {
  readonly bizType = 'Flight';

  /**
   * The spread makes a shallow copy, so the display service gets its own top-level object, while
   * nested values are still shared with the caller. Without an argument, an empty object is sent.
   */
  getCorpPolicyDetail(body: object = {}): Observable<ProductTravelPolicy> {
    return this.display.getDomesticFlightPolicy({ ...body });
  }
  /**
   * The optional `options` goes beyond the base signature. Code that holds only the base type can
   * still call this method, but can't pass request options.
   */
  overrunAsyncValidator(
    request: FlightCheckRequest,
    options?: RequestOptions,
  ): Observable<FlightTravellerPolicyCheck[]> {
    const checks$ = this.check.batchCheckDomesticFlightTraveller({ ...request }, undefined, options);
    // The gateway may send null instead of an empty list.
    return checks$.pipe(map(checks => checks ?? []));
  }
  /**
   * Returns the list as the settings hold it, without the `reasonsInForce` step that `mix` applies
   * to the same field.
   */
  getOverrunReasonPreDays(): Observable<OverrunReasonOptions | undefined> {
    return this.reason(setting => setting.flightOverrunPreDaysReason);
  }
  getOverrunReasonPrice(): Observable<OverrunReasonOptions | undefined> {
    return this.reason(setting => setting.flightOverrunPriceReason);
  }
  getFlightOperateReason(type: FlightOperateType): Observable<OverrunReasonOptions | undefined> {
    return this.operateReason(type);
  }
  /**
   * Extends the result of `mixPolicy`; a field listed after the spread replaces one of the same
   * name. Credit stays split into two flags, so that a page can tell which side lacks it: with
   * credit enabled for the organisation but unset for the employee, `corpCreditEnabled` is true
   * and `employeeCreditEnable` is false.
   */
  protected mix(setting: CorpBookingImplement, employee: EmployeeBookingConfig): FlightPolicyImplementMixed {
    return {
      ...mixPolicy(setting, employee),
      flightOverrunPriceReason: reasonsInForce(setting.flightOverrunPriceReason),
      flightOverrunDiscountReason: reasonsInForce(setting.flightOverrunDiscountReason),
      flightOverrunPreDaysReason: reasonsInForce(setting.flightOverrunPreDaysReason),
      flightOverrunDepartureTimeLimitReason: reasonsInForce(setting.flightOverrunDepartureTimeLimitReason),
      corpCreditEnabled: !!setting.creditEnabled,
      employeeCreditEnable: !!employee.creditEnabled,
      insurancePolicy: setting.insurancePolicy,
    };
  }
}

@Injectable({ providedIn: 'root' })
export class CorpHotelPolicyService extends CorpProductPolicyService<HotelPolicyImplementMixed> {
  readonly bizType = 'Hotel';

  getCorpPolicyDetail(body: object = {}): Observable<ProductTravelPolicy<HotelPolicyConfig>> {
    return this.display.getDomesticHotelPolicy({ ...body });
  }
  /**
   * A single result comes back for the whole request, not a list as for flights, and it is passed
   * on unchanged.
   */
  overrunAsyncValidator(request: HotelCheckRequest): Observable<HotelTravellerPolicyCheck> {
    return this.check.checkDomesticHotelTraveller({ ...request });
  }
  /**
   * The sheet for hotel reasons calls this and replaces an unset list with an empty object.
   */
  getOverrunReasonList(): Observable<OverrunReasonOptions | undefined> {
    return this.reason(setting => setting.hotelOverrunReason);
  }
  /**
   * The list of reasons is taken over unchanged here, whereas the flight mix filters its lists
   * through `reasonsInForce`.
   */
  protected mix(setting: CorpBookingImplement, employee: EmployeeBookingConfig): HotelPolicyImplementMixed {
    return {
      ...mixPolicy(setting, employee),
      hotelOverrunReason: setting.hotelOverrunReason,
    };
  }
}

@Injectable({ providedIn: 'root' })
export class CorpTrainPolicyService extends CorpProductPolicyService<TrainPolicyImplementMixed> {
  readonly bizType = 'Train';

  getCorpPolicyDetail(body: object = {}): Observable<ProductTravelPolicy<unknown>> {
    return this.display.getDomesticTrainPolicy({ ...body });
  }
  /**
   * No request is made. The value is emitted as soon as someone subscribes and the observable then
   * completes, so a page can wait for the check as it does for other products.
   */
  overrunAsyncValidator(): Observable<undefined> {
    return of(undefined);
  }
  /**
   * Adds the organisation's insurance policy to the shared mix, but no list of reasons.
   */
  protected mix(setting: CorpBookingImplement, employee: EmployeeBookingConfig): TrainPolicyImplementMixed {
    return { ...mixPolicy(setting, employee), insurancePolicy: setting.insurancePolicy };
  }
}

/**
 * Keeps the default type of the base class, because the mix adds nothing to what `mixPolicy`
 * returns.
 */
@Injectable({ providedIn: 'root' })
export class CorpIntFlightPolicyService extends CorpProductPolicyService {
  readonly bizType = 'IntFlight';

  getCorpPolicyDetail(body: object = {}): Observable<ProductTravelPolicy<unknown>> {
    return this.display.getInternationalFlightPolicy({ ...body });
  }
  overrunAsyncValidator(): Observable<undefined> {
    return of(undefined);
  }
  getFlightOperateReason(type: FlightOperateType): Observable<OverrunReasonOptions | undefined> {
    return this.operateReason(type);
  }
  protected mix(setting: CorpBookingImplement, employee: EmployeeBookingConfig): PolicyImplementMixed {
    return mixPolicy(setting, employee);
  }
}

@Injectable({ providedIn: 'root' })
export class CorpIntHotelPolicyService extends CorpProductPolicyService {
  /**
   * Selects which settings are requested, so the reasons and the mix can differ from those for
   * `Hotel`.
   */
  readonly bizType = 'IntHotel';

  getCorpPolicyDetail(body: object = {}): Observable<ProductTravelPolicy<unknown>> {
    return this.display.getInternationalHotelPolicy({ ...body });
  }
  overrunAsyncValidator(request: HotelCheckRequest): Observable<HotelTravellerPolicyCheck> {
    return this.check.checkDomesticHotelTraveller({ ...request });
  }
  getOverrunReasonList(): Observable<OverrunReasonOptions | undefined> {
    return this.reason(setting => setting.hotelOverrunReason);
  }
  /**
   * Unlike the mix for domestic hotels, this one adds no list of reasons. `getOverrunReasonList`
   * supplies it in a separate request.
   */
  protected mix(setting: CorpBookingImplement, employee: EmployeeBookingConfig): PolicyImplementMixed {
    return mixPolicy(setting, employee);
  }
}
