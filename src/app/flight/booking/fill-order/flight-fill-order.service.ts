import { Injectable, computed, inject, signal } from '@angular/core';
import {
  AsyncSubject,
  EMPTY,
  type Observable,
  Subject,
  Subscription,
  concat,
  forkJoin,
  lastValueFrom,
  map,
  of,
  onErrorResumeNextWith,
  race,
  switchMap,
  takeUntil,
  timer,
} from 'rxjs';
import {
  type ApprovalConstraints,
  FlightLinkLoginPrepareService,
} from '@app/approval/link-login-prepare.service';
import { PendingDataService } from '@app/booking/pending-data.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { PageDataService } from '@app/core/session/page-data.service';
import type { LoginUser } from '@app/core/session/records';
import { DistributionService } from '@app/people/addresses/distribution.service';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { CorpFlightPolicyService } from '@app/policy/corp-product-policy.service';
import type { FlightPolicyImplementMixed } from '@app/policy/policy-implement';
import type { FlightBookingRequest } from '../../shared/booking-records';
import { CreditPayUtils } from '@app/shared/format/credit-pay-utils';
import { businessConfig, privateConfig } from '../booking-config';
import { type FillOrderEntry, departureDateOf, readEntry } from './fill-order-entry';
import { FillOrderVariant } from './fill-order-variant';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { FlightFillOrderInsuranceService } from './flight-fill-order-insurance.service';
import { FlightPassengerEditService } from './flight-passenger-edit.service';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { FillOrderPassengers } from './fill-order-passengers';

interface BookingFormData extends FillOrderEntry {
  readonly user: LoginUser;
  /** The organisation's travel policy. Undefined on private trips. */
  readonly policy?: FlightPolicyImplementMixed;
  readonly constraints: ApprovalConstraints;
}

/**
 * For this many milliseconds at most, the form waits for its first passengers and for the insurances. If it showed
 * without them, they would push down the contact and the invoice when they arrive.
 */
const longestWaits = { passengers: 3000, insurances: 1000 };

const noConstraints: ApprovalConstraints = { fixesTravellers: false, fixesTravelType: false };

/** State of one opened booking form, shared with the pages that it opens. */
@Injectable()
export class FlightFillOrderService {
  private readonly logger = getLogger('FlightFillOrderService');
  private readonly urlsAndKeys = inject(FlightUrlsAndKeys);
  private readonly fillOrderVariant = inject(FillOrderVariant);
  private readonly pageData = inject(PageDataService);
  private readonly auth = inject(AuthService);
  private readonly policies = inject(CorpFlightPolicyService);
  private readonly linkLogin = inject(FlightLinkLoginPrepareService);
  private readonly passengers = inject(FillOrderPassengers);
  private readonly fees = inject(FlightFillOrderFeeService);
  private readonly insurance = inject(FlightFillOrderInsuranceService);
  private readonly edits = inject(FlightPassengerEditService);
  private readonly customData = inject(CustomDataService);
  private readonly delivery = inject(DistributionService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly pendingData = inject(PendingDataService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  private readonly formData = signal<BookingFormData | undefined>(undefined);
  private readonly isShown = signal(false);
  private readonly leaving = new Subject<void>();
  private formSubscription = Subscription.EMPTY;
  /**
   * The flights and settings with which the form was opened. If the form fails to load, a retry takes them
   * from here, since `readEntry` has removed some of them from the page data.
   */
  private readonly entry = signal<FillOrderEntry | undefined>(undefined);

  readonly destroyed$ = this.leaving.asObservable();
  /**
   * The order request with which the page `overrun` was opened, where the user gives reasons for exceeding
   * the travel policy. It is cleared when the booking form shows again. Otherwise, the browser's "forward"
   * button could open `overrun` with an old request.
   */
  overrunRequest?: FlightBookingRequest;
  readonly hasFailed = signal(false);
  readonly isReady = this.isShown.asReadonly();
  /**
   * True if the form has appeared before the insurances on offer were known. They then stand at its end, where
   * they move nothing.
   */
  readonly areInsurancesLate = signal(false);
  /** The chosen flights. They are known before the rest of the form's data. */
  readonly flightRoutes = computed(() => this.entry()?.flightRoutes ?? []);
  readonly search = computed(() => this.entry()?.search);
  readonly isOnBusiness = computed(() => !!this.formData()?.isOnBusiness);
  readonly canChangeType = computed(() => !this.formData()?.constraints.fixesTravelType);
  readonly user = computed(() => this.formData()?.user);
  readonly policyConfig = computed(() => this.formData()?.policy);
  readonly configStatus = computed(() => {
    const { user, policy } = this.formData() ?? {};
    return policy ? businessConfig(policy, !CreditPayUtils.checkCreditPay('Flight', user)) : privateConfig;
  });

  /** Loads the booking form. Unsubscribing clears it. */
  setup(isRetry = false): Subscription {
    this.formSubscription.unsubscribe();
    const subscription = new Subscription(() => this.cleanup());
    this.formSubscription = subscription;
    this.hasFailed.set(false);
    subscription.add(
      this.load(isRetry).subscribe({
        next: formData => {
          if (formData) subscription.add(this.start(formData));
          else this.showNothingChosen();
        },
        error: (error: unknown) => {
          this.logger.warn('setup', error);
          this.hasFailed.set(true);
          // The HTTP interceptors have already shown all errors except business errors.
          if (error instanceof AppError && error.errorType !== ErrorType.business) return;
          void this.alert.showMessageAlert('配置加载错误，请返回重试!');
        },
      }),
    );
    return subscription;
  }

  /**
   * Selects the user as the passenger. The pay button calls this if the user's passenger record failed to
   * load when the form opened.
   */
  async addUser(): Promise<void> {
    const user = this.user();
    if (!user) return;
    const added$ = this.passengers.addUserIfNeeded(user.id).pipe(takeUntil(this.destroyed$));
    await lastValueFrom(this.loading.cover('正在加载乘机人信息...', added$, backAllowed), {
      defaultValue: undefined,
    });
    // No order has been sent yet: the user has to check the passenger first, then tap the pay button again.
    if (this.passengers.selectedPassengers().length) void this.toast.showToast('已加载乘机人，请核对后付款');
  }

  private cleanup(): void {
    this.leaving.next();
    this.formData.set(undefined);
    this.isShown.set(false);
    this.passengers.cleanup();
    this.fees.cleanup();
    this.insurance.clear();
    this.edits.cleanup();
  }

  private load(isRetry: boolean): Observable<BookingFormData | undefined> {
    if (!isRetry) this.entry.set(undefined);
    const entry$ = isRetry
      ? of(this.entry())
      : readEntry(this.pageData, this.urlsAndKeys.searchKeys.fill, this.router.getCurrentUrl());
    return entry$.pipe(
      switchMap(entry => {
        this.entry.set(entry);
        if (!entry) return of(undefined);
        // The insurances load at the same time as the data below, so that the form is complete sooner.
        this.insurance.setup(entry.isOnBusiness ? 'OnBusiness' : 'OnPrivate');
        return forkJoin({
          user: this.auth.currentUser(),
          policy: entry.isOnBusiness ? this.policies.getPolicyImplementMixed() : of(undefined),
          // Loads what the travel approval fixes. The search page loads it, too, but the user may have gone
          // on before the response arrived.
          constraints: entry.canUseApproval ? this.getConstraints(entry) : of(noConstraints),
        }).pipe(
          map(({ user, ...known }) => {
            if (!user) throw new Error('nobody is signed in');
            return { ...entry, ...known, user };
          }),
        );
      }),
    );
  }

  private getConstraints({ flightRoutes }: FillOrderEntry): Observable<ApprovalConstraints> {
    if (this.fillOrderVariant.enforcesApprovalInDingTalk)
      return this.linkLogin.getMandatoryConstraints('Flight');
    const { departure: from, arrival: to } = flightRoutes[0].flightInfo;
    return this.linkLogin.getApprovalConstraints('Flight', {
      from,
      to,
      firstDay: departureDateOf(flightRoutes),
    });
  }

  private start(formData: BookingFormData): Subscription {
    const { flightRoutes, isOnBusiness, user, policy, replaced } = formData;
    this.delivery.setup();
    this.customData.cleanup();
    this.formData.set(formData);
    const config = this.configStatus();
    if (config.useCustomizeField) this.customData.initCustomData(policy?.customizeFieldConfig);
    this.passengers.setup({
      config,
      isOnBusiness,
      useExternalParams: formData.constraints.fixesTravellers,
      // The gateway may have a travel approval for this trip. If the form has no field for travel approvals,
      // the booking doesn't use it: the user could neither see nor change its number.
      optionalApproval: config.approvalEnabled ? formData.constraints.optionalApproval : undefined,
      departureDate: departureDateOf(flightRoutes),
      lastDay: departureDateOf(flightRoutes.slice(-1)),
      priceSources: flightRoutes.map(({ bunk }) => bunk.priceSource),
      replaced,
    });
    this.fees.setup(flightRoutes, isOnBusiness);
    const firstPassengers = new AsyncSubject<unknown>();
    const started = concat(
      replaced ? this.passengers.loadCacheTraveller(replaced) : EMPTY,
      this.passengers.addUserIfNeeded(user.id),
    ).subscribe(firstPassengers);
    const shown = forkJoin([
      race(firstPassengers.pipe(onErrorResumeNextWith(of(undefined))), timer(longestWaits.passengers)),
      race(this.pendingData.whenLoaded(this.insurance.isLoading), timer(longestWaits.insurances)),
    ]).subscribe(() => this.show());
    return new Subscription(() => {
      started.unsubscribe();
      shown.unsubscribe();
    });
  }

  private show(): void {
    this.areInsurancesLate.set(this.insurance.isLoading());
    this.isShown.set(true);
  }

  private showNothingChosen(): void {
    void this.alert.showMessageAlert('配置加载错误，请返回重试!');
    void this.router.navigateRoot(this.urlsAndKeys.flightHome);
  }
}
