import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, firstValueFrom } from 'rxjs';
import { DefaultTrainRule, TrainSaleFlag } from '@app/core/constants';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { unshownErrorText } from '@app/core/http/app-error';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { injectPageWatch } from '@app/core/navigation/page-watch';
import { RouterService } from '@app/core/navigation/router.service';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { TrainBookingHelper, type TrainStopQuery } from '@app/shared/format/train-booking-helper';
import { PendingTrainOrders } from '../../booking/placing/pending-train-orders.service';
import {
  type ProductSwitch,
  ProductSwitchHttpService,
  ProductSwitchScene,
} from '../../product-switch-http.service';
import { RailLoginModalService } from '../../rail-account/rail-login-modal.service';
import { Train12306AccountService } from '../../rail-account/train-12306-account.service';
import { TrainTurnManualService } from '../../rail-account/train-turn-manual.service';
import type { TrainInfo, TrainSearchContext, TrainTicket } from '../../search-records';
import { TrainSearchHttpService } from '../../train-search-http.service';
import { isNoTrainFound, searchRequestOf } from '../search-request';
import { TrainSearchContextService } from '../train-search-context.service';
import { completedTrain } from '../train-tickets';

/** Sorts the seat classes by price. Classes with tickets left come first. */
export const sortSeats = (tickets: readonly TrainTicket[]): TrainTicket[] => {
  const byPrice = [...tickets].sort((one, next) => one.price - next.price);
  return [...byPrice.filter(({ seats }) => seats > 0), ...byPrice.filter(({ seats }) => seats === 0)];
};

/**
 * Finds the chosen train in a new search result. Both stations must match, too: a train can stop at two
 * stations of a city, with different tickets.
 */
export const findAgain = (trains: readonly TrainInfo[], chosen: TrainInfo | undefined) =>
  trains.find(
    ({ trainNo, fromStationCode, toStationCode }) =>
      trainNo === chosen?.trainNo &&
      fromStationCode === chosen.fromStationCode &&
      toStationCode === chosen.toStationCode,
  );

/**
 * Message that explains why the user can't book this train now, or change tickets to it. Empty if they can.
 */
export function whyClosed({ trainInfo, trainRule, isChangeOrder, trainDate }: TrainSearchContext): string {
  if (!trainInfo || !trainRule) return '';
  const { bookingRule = DefaultTrainRule.bookingRule, endorseRule = DefaultTrainRule.endorseRule } =
    trainRule;
  const { startTime, endTime, deadline } = isChangeOrder
    ? { ...endorseRule, deadline: endorseRule.endorseDeadline }
    : bookingRule;
  return TrainBookingHelper.checBookingDateValid(trainDate, startTime, endTime, deadline, trainInfo.fromTime)
    .message;
}

/**
 * State of the seat page: the seat classes of the chosen train, and the ways to book them (with or without
 * the user's 12306 account).
 */
@Injectable()
export class TrainSeatService {
  private readonly contexts = inject(TrainSearchContextService);
  private readonly orders = inject(PendingTrainOrders);
  private readonly http = inject(TrainSearchHttpService);
  private readonly switchHttp = inject(ProductSwitchHttpService);
  private readonly agents = inject(TrainTurnManualService);
  private readonly accounts = inject(Train12306AccountService);
  private readonly loginModal = inject(RailLoginModalService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly router = inject(RouterService);
  private readonly watchPage = injectPageWatch();
  private readonly logger = getLogger('TrainSeatPage');

  readonly searchContext = signal<TrainSearchContext | undefined>(undefined);
  readonly tickets = computed(() => sortSeats(this.searchContext()?.trainInfo?.tickets ?? []));
  /** The seat classes that the user has opened to see the ways to book them. */
  readonly expandedSeatTypes = signal<ReadonlySet<string>>(new Set());

  private readonly trainInterfaceSwitches = signal<readonly ProductSwitch[] | undefined>(undefined);
  readonly isLoadingSwitches = signal(false);
  readonly isTrainPurchaseBySelf = computed(() => this.isOn(ProductSwitchScene.trainPurchaseBySelf));
  readonly isTrainPurchaseByAdmin = computed(() => this.isOn(ProductSwitchScene.trainPurchaseByAdmin));
  readonly hasSwitches = computed(() => !!this.trainInterfaceSwitches());
  private isBooking = false;

  constructor() {
    this.agents.setup();
    this.contexts
      .getLatest()
      .pipe(takeUntilDestroyed())
      .subscribe(context => {
        // No train is chosen: go back to the page from which the search started, usually the train home page.
        if (!context?.trainInfo) return void this.router.navigateBack('', '', true);
        this.searchContext.set(context);
        if (!context.isChangeOrder) this.getInterfaceSwitch();
      });
  }

  /**
   * Called when the page is shown. If the search result is outdated, for example after a failed order, searches
   * again and shows the tickets that the chosen train has now. If it can't be booked any more, or the search
   * fails, goes back to the train list, which searches again.
   */
  async didEnter(): Promise<void> {
    const context = this.searchContext();
    if (!context || !this.orders.isOutdated(context.queryId)) return;
    // The train has left on an earlier day. The train list continues with today.
    if (context.trainDate < chineseToday()) return void this.router.navigateBack('train-list', '', true);
    const isPageActive = this.watchPage();
    const search$ = this.http.search(searchRequestOf(context, context.trainDate));
    let reason = '该车次暂时无法购买，请重新选择';
    try {
      const result = await firstValueFrom(this.loading.cover('正在查询...', search$, backAllowed));
      // The gateway may leave out the list if it has found no trains.
      const trainInfo = findAgain(result?.trainInfoList ?? [], context.trainInfo);
      if (trainInfo?.saleFlag === TrainSaleFlag.normal) {
        const found = { queryId: result.queryId, foundAt: Date.now(), trainInfo: completedTrain(trainInfo) };
        return this.searchContext.set({ ...context, ...found });
      }
    } catch (error) {
      this.logger.warn('enter', error);
      if (!isNoTrainFound(error)) reason = unshownErrorText(error as Error);
    }
    if (!isPageActive()) return;
    await this.router.navigateBack('train-list', '', true);
    if (reason) void this.toast.showToast(reason);
  }

  getInterfaceSwitch(): void {
    if (this.isLoadingSwitches()) return;
    this.isLoadingSwitches.set(true);
    this.switchHttp
      .getAllProductSwitches()
      .pipe(finalize(() => this.isLoadingSwitches.set(false)))
      .subscribe({
        next: switches => this.trainInterfaceSwitches.set(switches ?? []),
        error: error => {
          BusinessErrorHandler.handleError(error, 'getInterfaceSwitch', this.logger);
          // An opened seat class shows the ways to book it. The request for these has failed, so the page
          // closes all seat classes. Opening a seat class again repeats the request.
          this.expandedSeatTypes.set(new Set());
        },
      });
  }

  toggleTicketSource({ seatType }: TrainTicket): void {
    const open = new Set(this.expandedSeatTypes());
    if (!open.delete(seatType)) {
      open.add(seatType);
      if (!this.hasSwitches()) this.getInterfaceSwitch();
    }
    this.expandedSeatTypes.set(open);
  }

  showStopList(queryParams: TrainStopQuery): void {
    void this.router.pushBeside('train-stops', { queryParams });
  }

  /**
   * Opens the booking form for a seat class. If `placeBySelf` is true, the user's own 12306 account buys the
   * tickets, so the user may have to log in to it first. Further taps are ignored meanwhile.
   */
  async bookingTicket(ticketInfo: TrainTicket, placeBySelf: boolean): Promise<void> {
    const context = this.searchContext();
    if (!context || this.isBooking) return;
    const problem = whyClosed(context) || this.checkRemainTicket(context, ticketInfo);
    if (problem) return void this.toast.showToast(problem);
    this.isBooking = true;
    try {
      // In an earlier booking, the user may have asked customer service to buy the tickets. That doesn't
      // count for this booking.
      this.agents.setup();
      this.contexts.updateSearchContext({ ...context, ticketInfo, placeBySelf });
      if (!placeBySelf || (await this.trainLogin())) await this.router.pushBeside('fill-order');
    } finally {
      this.isBooking = false;
    }
  }

  /**
   * In a ticket change, the user has already selected the passengers who get new tickets. Returns a message
   * if the seat class has too few tickets left for them. For a new booking, whose passengers are chosen
   * later, the message is always empty.
   */
  private checkRemainTicket({ order }: TrainSearchContext, { seats }: TrainTicket): string {
    const count = order?.passengers?.filter(({ isSelected }) => isSelected).length ?? 0;
    return count > seats ? `余票不足${count}张` : '';
  }

  private async trainLogin(): Promise<boolean> {
    const url = this.router.getCurrentUrl();
    void this.loading.show({ message: '加载中···', ...backAllowed });
    try {
      const account = await firstValueFrom(this.accounts.getTrainCurrentAccountInfo());
      await this.loading.dismiss();
      // The user left the page while the 12306 account was loading: don't open the login for 12306.
      if (this.router.getCurrentUrl() !== url) return false;
      return !!account || (await this.loginModal.open());
    } catch (error) {
      await this.loading.dismiss();
      BusinessErrorHandler.handleError(error, 'trainLogin', this.logger);
      return false;
    }
  }

  private isOn(scene: string): boolean {
    return !!this.trainInterfaceSwitches()?.some(one => one.scene === scene && one.enabled);
  }
}
