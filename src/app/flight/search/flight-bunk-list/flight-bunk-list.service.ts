/*
 * Holds the state of the cabin page of one flight and leads from a tapped cabin to the next page.
 * The stored page data feeds computed signals for the tabs and the visible cabins, with
 * CabinVariant supplying what differs between user groups. A choice passes the time checks in
 * choose, then the seat check in proceed. From there a ticket change goes straight to its
 * confirmation page, while a new booking has its price checked first. Both paths end in open,
 * which stores the data before it navigates.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService, backAllowed } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { injectIsPageActive } from '@app/core/navigation/page-watch';
import { TelService } from '@app/core/common/tel.service';
import { FlightApprovalPolicyComponent } from '@app/policy/flight-approval-policy/flight-approval-policy.component';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { BunkPriceUtils } from '@app/shared/format/flight/bunk-price-utils';
import {
  AlertWindowComponent,
  type AlertWindowOptions,
} from '@app/shared/ui/alert-window/alert-window.component';
import { FareRulesModalService } from '../../shared/fare-rules-modal.service';
import { leavesTooEarly } from '../../shared/chosen-trips';
import { FlightUrlsAndKeys } from '../../shared/flight-urls-and-keys';
import { isForUrl } from '../../shared/operation-records';
import type { BunkInfo, FlightListPageData, FlightRouteInfo } from '../../shared/flight-records';
import { ticketSegmentOf } from '../change-restriction';
import { FlightSearchHttpService } from '../flight-search-http.service';
import { FlightSearchVariant } from '../flight-search-variant';
import { nearDepartureText } from '../near-departure';
import { CabinVariant } from './cabin-variant';

/** The cabins of one flight. Checks the price of the chosen cabin and opens the next page. */
@Injectable()
export class FlightBunkListService {
  private readonly keys = inject(FlightUrlsAndKeys).searchKeys;
  private readonly search = inject(FlightSearchVariant).searches;
  private readonly cabinVariant = inject(CabinVariant);
  private readonly http = inject(FlightSearchHttpService);
  private readonly router = inject(RouterService);
  private readonly windows = inject(PopWindowService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly loading = inject(LoadingService);
  private readonly tel = inject(TelService);
  private readonly rulesModal = inject(FareRulesModalService);
  private readonly serviceNumber$ = inject(CommonInfoService).getServiceNumber();
  private readonly logger = getLogger('FlightBunkListPage');
  private readonly routeSnapshot = inject(ActivatedRoute).snapshot;
  private readonly routeData = this.routeSnapshot.data;
  private readonly isPageActive = injectIsPageActive();
  /** True from the tap on a cabin until the next page opens: a tap on another cabin then does nothing. */
  private isChoosing = false;

  /**
   * The filter also has a side effect: data that doesn't fit this page triggers the navigation
   * back. The signal stays undefined then, so the computed values below must cope with missing
   * data.
   */
  readonly pageData = toSignal(
    this.search
      .getData<FlightListPageData>(this.routeData['isBack'] ? this.keys.bunkListBack : this.keys.bunkList)
      .pipe(filter(data => this.acceptOrGoBack(data))),
  );
  readonly flight = computed(() => this.pageData()?.currentFlight);
  readonly isChangeOrder = computed(() => !!this.pageData()?.changeOrderParams);
  /**
   * A ticket bought for 800 makes the corporate list hide a cabin at 700. The value -1 means no
   * limit, because a cabin without a price counts as 0 and still passes.
   */
  private readonly minPrice = computed(() => {
    const change = this.pageData()?.changeOrderParams;
    return change ? (ticketSegmentOf(change)?.bunkPrice?.factBunkPrice ?? -1) : -1;
  });

  readonly groups = computed(() => {
    const data = this.pageData();
    return data ? this.cabinVariant.groups(data, this.minPrice()) : [];
  });
  /**
   * Undefined until the user taps a tab, so that the variant's first tab applies. Tab 0 is a real
   * choice, hence the ?? below.
   */
  private readonly chosenTab = signal<number | undefined>(undefined);
  readonly tab = computed(() => {
    const data = this.pageData();
    return this.chosenTab() ?? (data ? this.cabinVariant.firstTab(data) : 0);
  });
  private readonly isWhole = signal(false);
  /**
   * A tab index without a group gives an empty list.
   */
  private readonly cabins = computed(() => this.groups()[this.tab()]?.cabins ?? []);
  /**
   * With a limit of 4, five cabins show four and the option to see more, while four cabins show no
   * such option. The government limit is Infinity, so this is never true there.
   */
  readonly isShowMore = computed(
    () => !this.isWhole() && this.cabins().length > this.cabinVariant.shownAtFirst,
  );
  readonly currentCabins = computed(() =>
    this.isShowMore() ? this.cabins().slice(0, this.cabinVariant.shownAtFirst) : this.cabins(),
  );

  /**
   * Whether the stored data is about this page. After a reload it may be missing, or belong to another
   * search: the page then goes back to the flight list.
   */
  private acceptOrGoBack(data: FlightListPageData | undefined): boolean {
    // On a change route the data must match the URL; elsewhere it must not carry change
    // parameters, or a leftover ticket change would be treated as a new booking.
    const isKnown =
      !!data?.currentFlight &&
      (this.routeData['isChange'] ? isForUrl(this.routeSnapshot, data) : !data.changeOrderParams);
    if (!isKnown) void this.router.navigateBack('', '', true);
    return isKnown;
  }

  showTab(tab: number): void {
    this.chosenTab.set(tab);
    // The next tab starts shortened again, even if the previous one was opened in full.
    this.isWhole.set(false);
  }

  showAll(): void {
    this.isWhole.set(true);
  }

  showTravelPolicy(): void {
    void this.windows.show({ component: FlightApprovalPolicyComponent }, false);
  }

  showRules(bunk: BunkInfo): void {
    const flightInfo = this.flight();
    if (flightInfo) void this.rulesModal.showForTrip({ flightInfo, bunk });
  }

  async choose(bunk: BunkInfo): Promise<void> {
    const [data, flight] = [this.pageData(), this.flight()];
    // A ticket change skips this comparison between the outbound and the return flight.
    if (data && flight && !this.isChangeOrder() && leavesTooEarly(data, flight)) {
      const message = '返程航班的起飞时间早于去程航班的到达时间，请重新选择';
      return this.alert.showAlertWithSingleButton({ message });
    }
    const { approachingDepartureTime: isNear, canBookingOnLine: onlineBooking } = this.flight() ?? {};
    // Only an explicit false or null refuses the booking. An undefined value goes on to proceed,
    // without the warning about the near departure.
    if (onlineBooking === false || onlineBooking === null) return this.refuse();
    if (!isNear || !onlineBooking) return this.proceed(bunk);
    this.showWindow({
      title: '请务必确认',
      iconPath: 'assets/icon/flight/booking-confirm.svg',
      message: nearDepartureText,
      buttons: [
        { title: '确认可值机,去预订', action: () => this.proceed(bunk) },
        { title: '重新选择', action: () => void this.backToSearch() },
      ],
    });
  }

  private async refuse(): Promise<void> {
    const number = await firstValueFrom(this.serviceNumber$);
    // The number is placed into HTML, both as a link and as text, so it is escaped there; the call
    // itself uses the raw number.
    const shown = escapeHtml(number);
    this.showWindow({
      title: '不可预订',
      iconPath: 'assets/icon/flight/danger.png',
      message: `该航班距离起飞时间过近，无法预订。<br><br> 如需预订请联系客服，电话: <a class="mvr-nowrap" href="tel:${shown}"> ${shown} </a><br>`,
      buttons: [{ title: '知道了', action: () => this.tel.callNumber(number) }],
      // Otherwise, "back" would tap the only button.
      backdropDismiss: true,
    });
  }

  /**
   * Also reached from the button of the confirmation window, so the check for a running choice has
   * to be here and not just in choose.
   */
  private proceed(bunk: BunkInfo): void {
    if (this.isChoosing) return;
    // A missing seat count is treated as 0, that is, as sold out.
    if (!((bunk.remainNum ?? 0) > 0)) {
      void this.alert.showAlertWithSingleButton({ message: '该舱位已售罄，请选择其他舱位或航班' });
    } else if (this.isChangeOrder()) {
      void this.openChangePage(bunk);
    } else {
      void this.checkPrice(bunk);
    }
  }

  /**
   * Asks the server whether the cabin still has its price. The callbacks clear isChoosing on
   * success and on failure, since the page would otherwise ignore further taps.
   */
  private async checkPrice(bunk: BunkInfo): Promise<void> {
    const data = this.pageData();
    const flight = this.flight();
    if (!data?.flightsId || !flight?.id || !bunk.id)
      return void this.toast.showSingleToast('参数不全，无法验价');
    // Set only after the parameters are known to be complete, as the early return above has no
    // callback that would clear it.
    this.isChoosing = true;
    this.loading.showIfSlow({ message: '正在验价...', ...backAllowed });
    BunkPriceUtils.validateBunkPrice(
      {
        bunkId: bunk.id,
        flightId: flight.id,
        flightsId: data.flightsId,
        ignoreOverrunCheckForRecommendPrice: false,
      },
      this.http,
      this.logger,
      priced => {
        // Cleared here although open sets it again at once, because no next page opens if the user
        // has left or the trip is missing.
        this.isChoosing = false;
        // The user may have gone back during the price check.
        if (this.isPageActive()) void this.openNextStep(data, priced);
      },
      (message, isPriceChanged, isRefused) => {
        this.isChoosing = false;
        // A failure that isn't a refusal ends without a message from this page.
        if (!this.isPageActive() || !isRefused) return;
        // After a price change the backdrop can't close the alert: the user has to confirm, which
        // leads back to a repeated search. Other refusals can be dismissed and leave the user on
        // the cabin list.
        void this.alert.showAlertWithSingleButton({
          message: escapeHtml(message),
          backdropDismiss: !isPriceChanged,
          okCallback: () => void (isPriceChanged && this.backToSearch()),
        });
      },
      () => void this.loading.dismiss(),
    );
  }

  /**
   * Adds the cabin to the trips chosen so far. If the result is a round trip at index 1, the
   * flight list opens again for the return flight; otherwise the booking form follows.
   */
  private async openNextStep(data: FlightListPageData, bunk: BunkInfo): Promise<void> {
    const trip = this.tripWith(bunk);
    if (!trip) return;
    const next = this.search.addSelectRoutes(data, trip);
    if (next.isRoundTrip && next.tripIndex === 1) await this.open(this.keys.listBack, next, 'back');
    else await this.open(this.keys.fill, next, this.cabinVariant.bookingFormPath(data));
  }

  private async openChangePage(bunk: BunkInfo): Promise<void> {
    const data = this.pageData();
    const trip = this.tripWith(bunk);
    if (!data || !trip) return;
    const count = data.changeOrderParams?.passengers?.length ?? 0;
    // Three passengers and two remaining seats stop here with a message; three seats for three
    // passengers are enough.
    if (count > (bunk.remainNum ?? 0)) {
      return void this.toast.showSingleToast(`改签人数(${count})超过剩余座位数(${bunk.remainNum})`);
    }
    // Replaces the stored trips instead of adding to them, so the change page receives just the
    // new flight.
    const next = { ...data, flightRoutesInfo: [trip] };
    await this.open(this.keys.changeConfirm, next, this.cabinVariant.changePagePath(data));
  }

  /**
   * Combines the current flight with the cabin, and returns undefined if no flight is loaded,
   * which makes both callers stop.
   */
  private tripWith(bunk: BunkInfo): FlightRouteInfo | undefined {
    const flightInfo = this.flight();
    return flightInfo && { flightInfo, flightsId: this.pageData()?.flightsId ?? '', bunk };
  }

  /**
   * Stores the data for the next page and opens that page. `path` replaces the last segment of the URL, but
   * "back" still returns to the cabin list.
   */
  private async open(key: string, data: FlightListPageData, path: string): Promise<void> {
    this.isChoosing = true;
    try {
      // The data must be stored before the navigation, since the next page reads it under this
      // key.
      await firstValueFrom(this.search.updateData(key, data));
      await this.router.pushBeside(path);
    } finally {
      // Also runs if storing or navigating fails, so the user can choose again.
      this.isChoosing = false;
    }
  }

  /** Goes back to the flight list, which repeats its search. */
  private async backToSearch(): Promise<void> {
    // The search is repeated only after the navigation back has finished.
    await this.router.back();
    this.search.research();
  }

  private showWindow(options: AlertWindowOptions): void {
    void this.windows.show({ component: AlertWindowComponent, componentProps: { options } });
  }
}
