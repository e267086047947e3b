import { Injectable, computed, inject, signal } from '@angular/core';
import { Observable, Subscription, finalize, firstValueFrom, forkJoin } from 'rxjs';
import { loadServiceFee } from '@app/booking/service-fee';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { AppError, ErrorCode, isRefusal } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { sumOfYuan } from '@app/shared/format/money';
import type { FlightBunkFares } from '../../shared/booking-records';
import {
  bunkKeysOf,
  faresOf,
  feeDetailsOf,
  isFareMissing,
  totalFeeOf,
  withChildTax,
} from '../../shared/fees';
import {
  type ChildInfantFares,
  FlightChildInfantPricingService,
} from '../flight-child-infant-pricing.service';
import { FlightConfigHttpService } from '../flight-config-http.service';
import { seatLimit } from '../../shared/chosen-trips';
import type { BunkPrice, FlightRouteInfo } from '../../shared/flight-records';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightFillOrderInsuranceService } from './flight-fill-order-insurance.service';

type ReducedKind = ChildInfantFares['type'];

/** Whether a fare request failed for technical reasons: the fare may still be on sale. */
const isTechnicalError = (error: unknown): boolean => error instanceof AppError && !isRefusal(error);

/** The price of the trip for the chosen passengers. There is no total while a fare or fee is missing. */
@Injectable()
export class FlightFillOrderFeeService {
  private readonly passengers = inject(FillOrderPassengers);
  private readonly insurance = inject(FlightFillOrderInsuranceService);
  private readonly pricing = inject(FlightChildInfantPricingService);
  private readonly config = inject(FlightConfigHttpService);
  private readonly alert = inject(AlertService);
  private readonly info = inject(CommonInfoService);
  private readonly logger = getLogger('FlightFillOrderFeeService');

  private readonly flightRoutes = signal<readonly FlightRouteInfo[]>([]);
  private readonly ownServiceFees = signal<readonly number[] | undefined>(undefined);
  private readonly reducedFares = signal<Partial<Record<ReducedKind, BunkPrice[]>>>({});
  private readonly refusedKinds = signal<readonly ReducedKind[]>([]);
  private readonly runningRequests = signal<readonly string[]>([]);
  private requests = new Subscription();

  /** The service fee that each passenger pays: for the outbound flight, then for the return flight. */
  readonly serviceFees = computed(() => this.ownServiceFees() ?? []);
  readonly totalServiceFee = computed(() => sumOfYuan(...this.serviceFees()));
  /** Passenger types that have no fare in the chosen cabins. */
  readonly unavaliablePassengerTypes = this.refusedKinds.asReadonly();
  /** The number of seats left on the fullest flight. Infinity if the gateway sends no numbers. */
  readonly remainSeatNum = computed(() =>
    Math.min(...this.flightRoutes().map(({ bunk }) => seatLimit(bunk))),
  );

  private readonly fares = computed((): FlightBunkFares => ({
    ...faresOf(this.flightRoutes()),
    child: withChildTax(this.reducedFares().Child ?? [], this.flightRoutes()),
    infant: this.reducedFares().Infant ?? [],
    ...this.passengers.counts(),
  }));
  readonly details = computed(() => feeDetailsOf(this.fares(), this.serviceFees()));
  readonly isLoading = computed(() => this.insurance.isLoading() || !!this.runningRequests().length);
  private readonly areFaresKnown = computed(
    () => !this.insurance.isLoading() && !isFareMissing(this.fares()),
  );
  readonly totalFee = computed(() =>
    this.areFaresKnown() && this.ownServiceFees()
      ? totalFeeOf(this.fares(), this.insurance.price(), this.serviceFees())
      : undefined,
  );
  /** Whether the total lacks nothing but the service fee: the user can then order without knowing the fee. */
  readonly isOnlyServiceFeeMissing = computed(() => this.areFaresKnown() && !this.ownServiceFees());

  constructor() {
    this.passengers.changed$.subscribe(() => this.loadMissing());
  }

  setup(flightRoutes: readonly FlightRouteInfo[], hasServiceFee: boolean): void {
    this.cleanup();
    this.flightRoutes.set(flightRoutes);
    if (!hasServiceFee) this.ownServiceFees.set([]);
    this.loadMissing();
  }

  cleanup(): void {
    this.requests.unsubscribe();
    this.requests = new Subscription();
    this.flightRoutes.set([]);
    this.ownServiceFees.set(undefined);
    this.reducedFares.set({});
    this.refusedKinds.set([]);
  }

  /** Requests all fares and fees that are missing for the total, also those whose last request failed. */
  loadMissing(): void {
    if (!this.flightRoutes().length) return;
    if (!this.ownServiceFees()) {
      this.load(
        'service',
        () => this.queryServiceFee(),
        fees => this.ownServiceFees.set(fees),
      );
    }
    const { childCount, infantCount } = this.passengers.counts();
    if (childCount) this.loadFares('Child');
    if (infantCount) this.loadFares('Infant');
  }

  private queryServiceFee(): Observable<number[]> {
    return forkJoin(
      this.flightRoutes().map(({ bunk }) =>
        loadServiceFee(options =>
          this.config.getFlightServiceFee(
            { flightPriceSource: bunk.priceSource, operateCategory: 'Booking' },
            undefined,
            options,
          ),
        ),
      ),
    );
  }

  private loadFares(kind: ReducedKind): void {
    if (this.reducedFares()[kind]) return;
    this.load(
      kind,
      () => this.pricing.getChildAndInfantPrice(bunkKeysOf(this.flightRoutes()), kind),
      ({ list }) => this.reducedFares.update(fares => ({ ...fares, [kind]: list })),
      ({ error }: { error?: unknown }) => {
        if (isTechnicalError(error)) return;
        // If the gateway has refused the request, the user can add the child again, which repeats it.
        const isNotSold = error instanceof AppError && error.code === ErrorCode.empty;
        if (isNotSold) this.refusedKinds.update(kinds => [...kinds, kind]);
        void this.removeKind(kind);
      },
    );
  }

  private async removeKind(kind: ReducedKind): Promise<void> {
    this.passengers.removeUnSuportPassengers(kind);
    const number = await firstValueFrom(this.info.getServiceNumber());
    await this.alert.showAlertWithSingleButton({
      message: `该航班不支持儿童价预订，请拨打客服电话${escapeHtml(number)}`,
    });
  }

  /** Sends the request unless one with the same name is still running. */
  private load<T>(
    name: string,
    request: () => Observable<T>,
    use: (answer: T) => void,
    fail?: (failure: { error?: unknown }) => void,
  ): void {
    if (this.runningRequests().includes(name)) return;
    this.runningRequests.update(names => [...names, name]);
    this.requests.add(
      request()
        .pipe(finalize(() => this.runningRequests.update(names => names.filter(other => other !== name))))
        .subscribe({
          next: use,
          error: (error: { error?: unknown }) => {
            this.logger.warn(name, error);
            fail?.(error);
          },
        }),
    );
  }
}
