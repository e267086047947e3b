import { Injectable, inject, signal } from '@angular/core';
import { type Observable, Subject, catchError, defer, forkJoin, map, of, switchMap, tap } from 'rxjs';
import {
  type ApprovalConstraints,
  type BookedTrip,
  HotelLinkLoginPrepareService,
} from '@app/approval/link-login-prepare.service';
import { loadFee, loadServiceFee } from '@app/booking/service-fee';
import { isExpiredLogin, unshownErrorText } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { AuthService } from '@app/core/session/auth.service';
import type { LoginUser } from '@app/core/session/records';
import { CorpHotelPolicyService } from '@app/policy/corp-product-policy.service';
import type { HotelPolicyImplementMixed } from '@app/policy/policy-implement';
import { HotelOrderFeeHttpService } from '../../hotel-order-fee-http.service';
import type { HotelTrusteeFeeInfo } from '../../order-records';

export interface HotelFillOrderReadyEvent {
  /** Whether the data that the booking form needs has loaded. */
  result: boolean;
  /** The messages of the failed requests that the page must show. Empty if the user has already seen them. */
  msg: string;
}

const failed = (msg: string): HotelFillOrderReadyEvent => ({ result: false, msg });

/** Loads the user, policy, fees and travel approval that the booking form needs. */
@Injectable() // provided by the page
export class HotelFillOrderService {
  private readonly logger = getLogger('HotelFillOrderService');
  private readonly auth = inject(AuthService);
  private readonly policy = inject(CorpHotelPolicyService);
  private readonly fees = inject(HotelOrderFeeHttpService);
  private readonly linkLogin = inject(HotelLinkLoginPrepareService);

  readonly user = signal<LoginUser | undefined>(undefined);
  readonly corpHotelPolicy = signal<Partial<HotelPolicyImplementMixed>>({});
  /**
   * The conditions that the travel approval of a link login sets for a business trip, such as certain guests.
   * Undefined until loaded.
   */
  readonly approvalConstraints = signal<ApprovalConstraints | undefined>(undefined);
  /** The booking fee for one room and night. */
  readonly serviceFee = signal(0);
  readonly trusteeFeeInfo = signal<HotelTrusteeFeeInfo | undefined>(undefined);

  private readonly isBasicConfigReady$ = new Subject<HotelFillOrderReadyEvent>();

  /** Emits whether the data has loaded, once for each call of `setup`. Subscribe before you call `setup`. */
  getReady(): Observable<HotelFillOrderReadyEvent> {
    return this.isBasicConfigReady$.asObservable();
  }

  setup(stay: BookedTrip): void {
    forkJoin([
      this.load('getSystemFee', this.getServiceFee(), fee => this.serviceFee.set(fee)),
      this.getCorpHotelPolicy(stay),
      this.load('getTrusteeFeeInfo', this.getTrusteeFee(), info => this.trusteeFeeInfo.set(info)),
    ])
      .pipe(
        map(failures => ({
          result: failures.every(failure => failure === undefined),
          msg: failures.filter(Boolean).join(),
        })),
        // An error arrives here only if the record of the signed-in user could not be loaded, for example
        // because the login has expired. If a request for the fees, the policy or the travel approval fails,
        // its message is in `failures` above.
        catchError((error: Error) => of(failed(unshownErrorText(error)))),
      )
      .subscribe(event => this.isBasicConfigReady$.next(event));
  }

  private getServiceFee(): Observable<number> {
    return loadServiceFee(
      options => this.fees.getBookingServiceFee(undefined, undefined, options),
      'refused',
    );
  }

  private getTrusteeFee(): Observable<HotelTrusteeFeeInfo | undefined> {
    return loadFee(options => this.fees.getBookingTrusteeFee(undefined, undefined, options), 'refused');
  }

  private getCorpHotelPolicy(stay: BookedTrip): Observable<string | undefined> {
    const noUser = () => new Error('获取登录用户信息失败!');
    return this.auth.currentUser().pipe(
      catchError((error: unknown) => {
        if (isExpiredLogin(error)) throw error;
        return of(undefined);
      }),
      switchMap(user => {
        if (!user) throw noUser();
        this.user.set(user);
        const constraints$ = this.linkLogin.getApprovalConstraints('Hotel', stay).pipe(
          tap(constraints => {
            // The form shows the choice 因公/因私 once `approvalConstraints` is set. If none of these three is set,
            // no travel approval affects this booking. Then the choice can appear at once, before the travel
            // policy has loaded.
            if (!constraints.fixesTravellers && !constraints.fixesTravelType && !constraints.optionalApproval)
              this.approvalConstraints.set(constraints);
          }),
        );
        // Waits for both the policy and the travel approval, because both decide which guests may be booked.
        const policyAndConstraints$ = forkJoin([this.policy.getPolicyImplementMixed(), constraints$]);
        return this.load('getCorpHotelPolicy', policyAndConstraints$, ([policy, constraints]) => {
          this.approvalConstraints.set(constraints);
          this.corpHotelPolicy.set(policy);
        });
      }),
    );
  }

  /**
   * Sends the request and passes its response to `keep`. Emits undefined after a success, else the error
   * message, which is empty if the user has already seen it.
   */
  private load<T>(
    name: string,
    request$: Observable<T>,
    keep: (answer: T) => void,
  ): Observable<string | undefined> {
    return defer(() => request$).pipe(
      tap(answer => {
        this.logger.info(name, answer);
        keep(answer);
      }),
      map(() => undefined),
      catchError((error: Error) => {
        this.logger.warn(name, error);
        return of(unshownErrorText(error));
      }),
    );
  }
}
