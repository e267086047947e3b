import { Injectable, computed, inject, signal } from '@angular/core';
import { AsyncSubject, type Observable, Subscription, defaultIfEmpty, of } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, isExpiredLogin } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { CorpFlightPolicyService } from '@app/policy/corp-product-policy.service';
import type { FlightCheckRequest, FlightTravellerPolicyCheck } from '@app/policy/records';
import type { OverrunReasonTexts } from '../../shared/booking-records';
import {
  needsReasons,
  bookingRoutesOf,
  violationsOf,
  hasAllReasons,
  policyCheckOf,
} from '../../shared/policy-violations';
import { FlightFillOrderService } from '../../booking/fill-order/flight-fill-order.service';
import { askReasons } from '../../booking/fill-order/reason-window';
import { GpFlightFillOrderPassengerService } from '../passengers/gp-flight-fill-order-passenger.service';
import { withGreenChannel } from './green-channel';

interface Check {
  /** The request of the policy check as text. While it stays the same, the check isn't repeated. */
  readonly question: string;
  /** Emits when the policy check has ended: true if the order may follow, false if the login has expired. */
  readonly isDone$: AsyncSubject<boolean>;
}

/**
 * Checks whether a government business trip keeps the travel policy, again after each change of passengers,
 * and asks for the reasons if it doesn't.
 */
@Injectable()
export class FlightFillOrderOverrunService {
  private readonly policy = inject(CorpFlightPolicyService);
  private readonly bookingForm = inject(FlightFillOrderService);
  private readonly passengers = inject(GpFlightFillOrderPassengerService);
  private readonly windows = inject(PopWindowService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly logger = getLogger('FlightFillOrderOverrunService');

  private readonly checks = signal<readonly FlightTravellerPolicyCheck[]>([]);
  private readonly given = signal<OverrunReasonTexts>({});
  private current?: Check;
  private request = Subscription.EMPTY;

  readonly overrunInfo = this.checks.asReadonly();
  readonly wasOverrun = computed(() => this.checks().some(({ overrun }) => overrun));
  private readonly violations = computed(() => violationsOf(this.checks()));
  readonly overrunReason = computed(() =>
    this.bookingForm.configStatus().wasGreenChannel
      ? withGreenChannel(this.given(), this.violations())
      : this.given(),
  );
  readonly isOverrunValid = computed(() => {
    const policy = this.bookingForm.policyConfig();
    return !policy || hasAllReasons(this.violations(), policy, this.overrunReason());
  });
  readonly needsReasons = computed(() => {
    const policy = this.bookingForm.policyConfig();
    return !!policy && needsReasons(this.violations(), policy);
  });

  constructor() {
    this.passengers.changed$.subscribe(() => this.check());
  }

  /**
   * Emits true when the policy check of the current passengers has ended, even if it found violations or
   * failed. After a failure, the next call repeats the request. Emits false if the passengers have changed
   * meanwhile, or if the login has expired.
   */
  waitForCheck(): Observable<boolean> {
    const check = this.check();
    if (!check) return of(true);
    if (this.request.closed) return check.isDone$;
    // When the passengers change, the running check is cancelled and completes without a value.
    return this.loading.cover('正在检查参数...', check.isDone$.pipe(defaultIfEmpty(false)));
  }

  /**
   * Asks for the reasons for exceeding the travel policy. Closing the window without a choice keeps the
   * earlier reasons.
   */
  async showOverrunReason(): Promise<void> {
    const policy = this.bookingForm.policyConfig();
    if (!policy) return;
    const reasons = await askReasons(this.windows, policy, this.violations(), this.overrunReason());
    if (reasons) this.given.set(reasons);
  }

  private check(): Check | undefined {
    const query = this.query();
    const question = query && JSON.stringify(query);
    if (question && question === this.current?.question) return this.current;
    this.forget();
    return query && question ? this.start(query, question) : undefined;
  }

  private query(): FlightCheckRequest | undefined {
    const passengers = this.passengers.selectedPassengers();
    if (!this.bookingForm.isOnBusiness() || !passengers.length) return undefined;
    return policyCheckOf(passengers, bookingRoutesOf(this.bookingForm.flightRoutes()));
  }

  private start(query: FlightCheckRequest, question: string): Check {
    const check: Check = { question, isDone$: new AsyncSubject() };
    this.current = check;
    const end = (canContinue = true) => {
      check.isDone$.next(canContinue);
      check.isDone$.complete();
    };
    this.request = this.policy.overrunAsyncValidator(query, skipErrorPopup('all')).subscribe({
      next: checks => {
        this.checks.set(checks);
        end();
      },
      error: (error: unknown) => {
        this.logger.warn('queryOverrunInfo', error);
        this.current = undefined;
        const isExpired = isExpiredLogin(error);
        if (error instanceof AppError && !isExpired) void this.toast.showToast(error.message);
        end(!isExpired);
      },
    });
    return check;
  }

  private forget(): void {
    this.request.unsubscribe();
    this.current?.isDone$.complete();
    this.current = undefined;
    this.checks.set([]);
    this.given.set({});
  }
}
