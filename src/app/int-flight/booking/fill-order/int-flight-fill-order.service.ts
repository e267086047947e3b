import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import {
  EMPTY,
  type Observable,
  Subject,
  catchError,
  defer,
  finalize,
  firstValueFrom,
  forkJoin,
  map,
  of,
  race,
  shareReplay,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { PendingDataService } from '@app/booking/pending-data.service';
import { questionWithout } from '@app/booking/service-fee';
import { IntFlightPageKeys } from '@app/core/constants/storage-keys';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { type AppError, isBusinessError, isExpiredLogin } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { DistributionService } from '@app/people/addresses/distribution.service';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { CreditPayUtils } from '@app/shared/format/credit-pay-utils';
import { inYuan } from '@app/shared/format/money';
import { AlertWindowService } from '@app/shared/ui/alert-window/alert-window.service';
import type { CommonFlightPassenger } from '../../booking-records';
import { CommonFlightPassengerService } from '../common-flight-passenger.service';
import {
  type IntFlightPrice,
  type IntFlightPricingResult,
  type IntFlightSearchContext,
} from '../../search-records';
import { CommonFlightPlaceOrderService } from './common-flight-place-order.service';
import {
  type ChosenOffer,
  priceIn,
  priceOfOne,
  riseOf,
  serviceFeeOfOne,
  totalOf,
  withPrice,
} from './fill-order-rules';

const longestWait = 3000;
const soldOut = 1;
const expired = 2;

const priceNotice =
  '价格变动说明：价格信息源于航空公司及供应商公布数据，以客户下单验价时最新公布数据为准，价格实时变动原因包括但不限于国际汇率、税费变动导致。';

/** State of the booking form: the chosen flights and their price for the passengers. */
@Injectable() // provided by the page
export class IntFlightFillOrderService {
  private readonly logger = getLogger('CommonFlightFillOrderPage');
  private readonly search = inject(CommonFlightSearchService);
  private readonly pricing = inject(CommonFlightPlaceOrderService);
  private readonly people = inject(CommonFlightPassengerService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly pendingData = inject(PendingDataService);
  private readonly alert = inject(AlertService);
  private readonly alertWindow = inject(AlertWindowService);
  private readonly isPageActive = injectIsPageActive();
  private readonly destroyRef = inject(DestroyRef);
  private readonly leaving = new Subject<void>();

  readonly destroyed$ = this.leaving.asObservable();
  readonly user = toSignal(inject(AuthService).loginUserInfo);
  readonly pageData = signal<IntFlightSearchContext | undefined>(undefined);
  readonly offers = signal<readonly ChosenOffer[]>([]);
  readonly passengerList = signal<readonly CommonFlightPassenger[]>([]);
  readonly isOnBusiness = computed(() => this.pageData()?.travelType === 'OnBusiness');
  /**
   * False while the travel policy is loading, for `longestWait` milliseconds at most. The policy decides whether
   * the form offers colleagues or only the user: it would otherwise move the fields below.
   */
  readonly isFormReady = signal(false);
  readonly isPersonallyPayMode = computed(
    () => !!this.user() && !(this.isOnBusiness() && CreditPayUtils.checkCreditPay('IntFlight', this.user())),
  );

  readonly totalTicketPriceOfOne = signal<IntFlightPrice>({ ticketFee: 0, taxFee: 0 });
  private readonly fee = signal<number | undefined>(undefined);
  /** Service fee for one passenger and all flights; undefined until it has loaded. 0 for private trips. */
  readonly serviceFee = computed(() => {
    if (!this.isOnBusiness()) return 0;
    const fee = this.fee();
    return fee === undefined ? undefined : serviceFeeOfOne(fee, this.offers());
  });
  readonly totalFee = computed(() => {
    const [serviceFee, count] = [this.serviceFee(), this.passengerList().length];
    return serviceFee === undefined || !count
      ? undefined
      : totalOf(this.totalTicketPriceOfOne(), serviceFee, count);
  });

  private fee$?: Observable<number>;
  /**
   * The price check that runs as the form opens. Emits when it has ended, also if the gateway has refused it. If it
   * fails with an error popup, completes without a value.
   */
  private firstPrice$: Observable<unknown> = EMPTY;
  /**
   * The price for one adult in the gateway's latest response. If it is higher than the price on the page, the
   * user must accept it before the order is sent.
   */
  private latestPrice?: IntFlightPrice;
  /** Whether the dialog of `askHowToContinue` is open. */
  private isAsking = false;

  constructor() {
    inject(DistributionService).setup();
    inject(CustomDataService).cleanup();
    this.people.setConfig({});
    this.destroyRef.onDestroy(() => this.leaving.next());
    this.search
      .getData<IntFlightSearchContext>(IntFlightPageKeys.fillOrder)
      .pipe(takeUntil(this.destroyed$))
      // Without chosen flights, for example after a switch of identity, there is nothing to book: go back.
      .subscribe(data => (data?.selectedFlights?.length ? this.start(data) : void this.router.back(true)));
  }

  /**
   * Waits until the organisation's travel policy has loaded, because it says which fields are required. If it has
   * failed to load, loads it again. Emits true even if that fails, too: `confirmMissing` then asks the user.
   */
  waitForPolicy(): Observable<boolean> {
    const { isPolicyPending: isLoading, hasPolicyFailed } = this.people;
    return this.pendingData
      .wait({
        isKnown: () => !isLoading() && !hasPolicyFailed(),
        isLoading,
        loadMissing: () => {
          if (hasPolicyFailed()) this.people.setupPolicy();
        },
      })
      .pipe(map(() => true));
  }

  /**
   * Waits for the first price check and the service fee, and loads the fee again if it has failed to load. Emits false
   * if the user must first accept a higher price, and nothing if an error popup opens meanwhile. If the price check has
   * failed before, the order can be sent all the same: the gateway then says whether the flights can still be booked.
   */
  waitForPrice(): Observable<boolean> {
    const fee$ = this.loadFee().pipe(
      catchError((error: unknown) => (isExpiredLogin(error) ? EMPTY : of(undefined))),
    );
    return this.loading
      .cover('正在查询价格...', forkJoin([fee$, this.firstPrice$]), backAllowed)
      .pipe(map(() => !this.askIfDearer()));
  }

  /**
   * The last check before the order. If the travel policy or the service fee is still missing, asks the user whether
   * to order without it.
   */
  confirmMissing(): Observable<boolean> {
    return defer(async () => {
      const missing = [
        this.people.hasPolicyFailed() && '差旅政策',
        this.serviceFee() === undefined && '系统使用费',
      ].filter(Boolean);
      const message = questionWithout(missing.join('和'));
      return !missing.length || this.alert.confirm({ message, okText: '继续' });
    });
  }

  /**
   * Emits true if `count` passengers can be booked at the price that the page shows. If the user searched for
   * another number of passengers, the fare may differ, so this loads the price again. Emits false if the
   * price has risen or the request fails.
   */
  checkPriceFor(count: number): Observable<boolean> {
    const { params, queryInfo = [] } = this.pageData()!;
    const { adults = 1, children = 0, infants = 0 } = params;
    if (adults + children + infants === count) return of(true);
    const request = { routes: queryInfo.map(({ route }) => route), adults: count, children, infants };
    return this.loading.cover('正在生成订单...', this.pricing.sendPricingRequest(request)).pipe(
      map(answer => !this.storePriceAndAskIfDearer(answer)),
      catchError((error: unknown) => {
        // The HTTP interceptors have already shown any error that isn't a business error.
        if (isBusinessError(error)) this.showBookingError(error, this.isPageActive());
        return of(false);
      }),
    );
  }

  /**
   * Shows why the gateway refused the price or the order. If the flights are sold out or the price has
   * expired, also offers a new search for the chosen passengers, unless the user has left the page.
   */
  showBookingError({ code, message }: AppError, isPageActive: boolean): void {
    if (!isPageActive || (code !== soldOut && code !== expired)) {
      void this.alert.showAlertWithSingleButton({ message: escapeHtml(message) });
      return;
    }
    const again = () => void this.searchAgain(this.passengerList().length);
    if (code === soldOut) {
      this.askHowToContinue('舱位已售完', '抱歉，您来晚了，目前该舱位已售完', [
        { title: '搜索其他航班', action: again },
      ]);
    } else {
      this.askHowToContinue('航班价格过期', '航班价格过期，请重新查询', [
        { title: '重新查询', action: again },
      ]);
    }
  }

  /** Switches between business and private trip, and searches again, because their fares differ. */
  async switchTravelType(): Promise<void> {
    const travelType = this.isOnBusiness() ? 'OnPrivate' : 'OnBusiness';
    // Store the whole search for the flight list, not only the new travel type: another browser tab may have
    // replaced the stored search with its own.
    const search: IntFlightSearchContext = {
      ...this.pageData()!,
      travelType,
      tripIndex: 0,
      queryInfo: undefined,
      selectedFlights: undefined,
      remainSeats: undefined,
    };
    await firstValueFrom(this.search.updateData(IntFlightPageKeys.list(0), search));
    await this.router.backToPath('flight/list', '0');
    this.search.resetPageData();
  }

  private async searchAgain(adults?: number): Promise<void> {
    await this.router.backToPath('flight/list', '0');
    this.search.research(adults ? { adults } : undefined);
  }

  private start(data: IntFlightSearchContext): void {
    const offers = data.selectedFlights!;
    this.pageData.set(data);
    this.offers.set(offers);
    this.totalTicketPriceOfOne.set(priceOfOne(offers));
    if (this.isOnBusiness()) this.people.setupPolicy();
    race(this.pendingData.whenLoaded(this.people.isPolicyPending), timer(longestWait))
      .pipe(takeUntil(this.destroyed$))
      .subscribe(() => this.isFormReady.set(true));
    this.loadFee()
      .pipe(takeUntil(this.destroyed$))
      .subscribe({ error: (error: unknown) => this.logger.warn('getServiceFee', error) });
    this.firstPrice$ = this.pricing.validatePriceBeforeInputing(data).pipe(
      tap(answer => void this.storePriceAndAskIfDearer(answer)),
      catchError((error: unknown) => {
        this.logger.warn('validatePriceBeforeInputing', error);
        if (isBusinessError(error)) return of(undefined);
        // An error popup opens now. If the submit button was waiting for the price, the user has to tap it again.
        this.firstPrice$ = of(undefined);
        return EMPTY;
      }),
      takeUntil(this.destroyed$),
      shareReplay(1),
    );
    this.firstPrice$.subscribe();
  }

  /** Loads the service fee, unless it has loaded already or is loading. */
  private loadFee(): Observable<number> {
    return (this.fee$ ??= (this.isOnBusiness() ? this.pricing.getServiceFee() : of(0)).pipe(
      tap({ next: fee => this.fee.set(fee), error: () => (this.fee$ = undefined) }),
      shareReplay(1),
    ));
  }

  private storePriceAndAskIfDearer(answer: IntFlightPricingResult | null): boolean {
    // If the price is unknown, `askIfDearer` doesn't change the one on the page.
    this.latestPrice = priceIn(answer, this.totalTicketPriceOfOne());
    return this.askIfDearer();
  }

  /**
   * Returns true if the price has risen, and then asks the user to accept it or to search again. If it has
   * fallen, the page shows the lower price without asking.
   */
  private askIfDearer(): boolean {
    const price = this.latestPrice;
    const rise = price ? riseOf(price, this.totalTicketPriceOfOne()) : 0;
    if (price && rise < 0) this.takePrice(price);
    if (!price || rise <= 0 || !this.isPageActive()) return rise > 0;
    this.askHowToContinue(`航班涨价了，涨了${inYuan(rise)}`, priceNotice, [
      { title: '搜索其他航班', action: () => void this.searchAgain() },
      { title: '赶紧订', action: () => this.takePrice(price) },
    ]);
    return true;
  }

  private takePrice(price: IntFlightPrice): void {
    this.totalTicketPriceOfOne.set(price);
    this.offers.update(offers => withPrice(offers, price));
  }

  /**
   * Opens a dialog, unless one is open: the first price check may find a higher price while the submit button waits
   * for it, and the user must be asked only once.
   */
  private askHowToContinue(
    title: string,
    message: string,
    buttons: { title: string; action: () => void }[],
  ): void {
    if (this.isAsking) return;
    this.isAsking = true;
    this.alertWindow
      .alert({
        iconPath: 'assets/icon/flight/booking-confirm.svg',
        title,
        message,
        buttons,
        backdropDismiss: false,
      })
      .pipe(finalize(() => (this.isAsking = false)))
      .subscribe();
  }
}
