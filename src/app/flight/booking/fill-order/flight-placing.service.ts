/*
 * Takes a prepared order request through the confirmations, the submission and the answer.
 * `attempt` lines up the questions and hands them to the attempt runner together with `place`.
 * `place` records the order as in doubt before sending it, then gives an answer to `follow` and a
 * failure to `explain`. Both can lead to `searchAgain`, which stores the lost booking for a new
 * search. The record of the doubt links one try to the next, so it has to outlive this page when
 * the outcome is open or hasn't been seen. The attempt's two flags decide whether the code may
 * still navigate or may only tell the user.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { allPass } from '@app/booking/all-pass';
import { type Attempt, OrderAttempt } from '@app/booking/order-attempt';
import { OrderDoubts } from '@app/booking/order-doubts.service';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { FlightOrderDataKeys } from '@app/core/constants/storage-keys';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isRefusal, mayHaveHappened } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { untilNextUser } from '@app/core/session/user-state';
import { TelService } from '@app/core/common/tel.service';
import type { FlightBookingResult } from '../../shared/booking-records';
import { FillInService } from '../fill-in.service';
import { FlightBookingStatus } from '../../shared/flight-codes';
import { FlightLine } from '../../shared/flight-line';
import type { FlightPayPageData, ResearchPageData } from '../../shared/order-records';
import { lostBookingOf, wishOf } from './booking-request';
import { FillOrderLine } from './fill-order-line';
import { FillOrderPassengers } from './fill-order-passengers';
import type { Placement } from './other-bookings.service';

/** The fare has changed, the seats are gone, or the cabin is closed. */
const lostFareCodes = [1, 8, 9];
/**
 * Kept apart from the lost fares because it leads to a phone call in `explain`, not to a new
 * search.
 */
const tooLateCode = 11;

/** Places the orders of all lines, and tells how that went. */
@Injectable()
export class FlightPlacingService {
  private readonly logger = getLogger('FlightFillOrderService');
  private readonly attempts = inject(OrderAttempt);
  private readonly doubts = inject(OrderDoubts);
  private readonly fillIn = inject(FillInService);
  private readonly passengers = inject(FillOrderPassengers);
  private readonly line = inject(FlightLine);
  private readonly ways = inject(FillOrderLine);
  private readonly pageData = inject(PageDataService);
  private readonly router = inject(RouterService);
  private readonly loading = inject(LoadingService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly info = inject(CommonInfoService);
  private readonly tel = inject(TelService);
  private readonly ofThisUser = untilNextUser();

  /**
   * Asks, and places the order after a "yes", unless an attempt is under way. `otherBookings$` tells what else its people
   * have booked: an order in doubt comes first, or it would be in its own way there.
   */
  attempt(
    questions$: Observable<boolean>,
    otherBookings$: Observable<boolean>,
    placement: Placement,
    left$: Observable<unknown>,
  ): void {
    // `settle` is wrapped in a function, so building this list doesn't yet deal with an order in
    // doubt.
    const all$ = allPass(
      () => questions$,
      () => this.doubts.settle(wishOf(placement.trips, placement.request), 'flight-detail'),
      () => otherBookings$,
    );
    this.attempts.run(all$, left$, attempt => this.place(placement, attempt));
  }

  /**
   * The two flags are functions because their answers can change during every wait. They are asked
   * again after an `await`, and a value read before it must not be reused.
   */
  private async place(placement: Placement, { isHere, isToTell }: Attempt): Promise<void> {
    // Not awaited, so the order doesn't wait for the cache. It runs before the outcome is known,
    // because a new search after a refusal restores the passengers from there.
    void this.passengers.cacheTravellers(placement.trips);
    this.logger.info('placeAskOrder', placement.request.routes);
    const wish = wishOf(placement.trips, placement.request);
    try {
      await this.loading.stay({ message: '提交订单...' });
      // The record must exist before the request goes out, or an order whose answer gets lost
      // would leave no trace for the next try. If the user has left by now, nothing has been sent,
      // so the record is removed again.
      await this.doubts.keep(wish);
      if (!isHere()) return await this.doubts.end(wish);
      const result$ = this.fillIn.placeOrder(placement.request, () => this.doubts.end(wish));
      // `firstValueFrom` rejects if the stream completes without a value, so that ending is
      // handled in the catch block too.
      const result = await firstValueFrom(result$.pipe(this.ofThisUser()));
      // Returns without ending the doubt: nobody has been told about this order yet.
      if (!isToTell()) return;
      this.logger.info('processAskOrderResult', result);
      // Until the user has seen it, an order stays in doubt: the next try opens it.
      const isOver = await this.follow(result, placement, isHere());
      if (isOver) void this.doubts.end(wish);
    } catch (error) {
      this.logger.warn('placeAskOrder', error);
      if (!isToTell()) return;
      if (isHere()) await this.loading.dismiss();
      // Comes before `explain`, so that a failure after which the order may exist can't offer a
      // new search and lead to a second booking.
      if (mayHaveHappened(error)) return this.doubts.tell();
      await this.explain(error, placement, isHere());
    }
  }

  /** Answers whether nothing of it is left to find for the next try. */
  private async follow(
    { orderId, status, bookingResult }: FlightBookingResult,
    placement: Placement,
    isHere: boolean,
  ): Promise<boolean> {
    const { Booking, Success } = FlightBookingStatus;
    // Both states mean that an order exists. With `Success` the way leads to the payment and there
    // is no message. With `Booking` it leads to the order, and a toast says that the result is
    // still open.
    if (status === Success || status === Booking) {
      const isBooked = status === Success;
      if (isBooked) this.doubts.keepUntilSeen(orderId, wishOf(placement.trips, placement.request));
      const address = this.line.orderAddress(orderId);
      const openOrder = () => this.router.backToOrder(address);
      // Only the page of the order can tell how a booking has gone that takes longer.
      const message = isBooked ? undefined : '订座结果尚未返回，请在订单中查看';
      const way = isBooked ? () => this.openPayment(orderId) : openOrder;
      // If the user has left, no navigation is tried. That case and a navigation that fails both
      // end in `tellPlaced`, so the user learns of the order either way.
      const hasCome = isHere && (await this.loading.coverWay(way, true));
      if (!hasCome) await this.attempts.tellPlaced(address, message);
      else if (message) void this.toast.showToast(message);
      // False even after the payment page has opened, so `place` doesn't end the doubt itself.
      return false;
    }
    // This text comes with the answer and becomes part of an alert message, so it is escaped
    // first.
    const reason = escapeHtml(bookingResult ?? '');
    const title = '订座失败';
    if (isHere) {
      await this.alert.showAlertWithSingleButton({
        title,
        message: `${reason}，点击确定将重新为您查询机票`,
        okText: '我知道了',
        backdropDismiss: false,
        okCallback: () => void this.searchAgain(placement),
      });
    } else await this.alert.showAlertWithSingleButton({ title, message: reason });
    return true;
  }

  /**
   * The entry is stored before the navigation, so that it is there when the payment page opens.
   * The result of `push` tells `follow` whether the page was reached.
   */
  private async openPayment(orderId: string): Promise<boolean> {
    const entry: FlightPayPageData = { orderId, from: 'fill' };
    await firstValueFrom(this.pageData.set(this.line.payKey, entry));
    return this.router.push('pay');
  }

  /** The form that comes next starts with these people, as this one has them. */
  private async searchAgain({ trips, request, searchedAt }: Placement): Promise<void> {
    // `since` is the moment of the loss, while `searchedAt` is carried over from the placement.
    // The record has to be stored before `ways.searchAgain` leaves for the new search.
    const lost: ResearchPageData = {
      isResearch: true,
      order: lostBookingOf(trips, request),
      since: Date.now(),
      searchedAt,
    };
    await firstValueFrom(this.pageData.set(FlightOrderDataKeys.research, lost));
    await this.ways.searchAgain();
  }

  /**
   * Code 8 with the user still here offers a new search and can't be dismissed by tapping beside
   * the alert. The same code after the user has left shows the plain text with an ordinary confirm
   * button, since a new search would pull them away from another page.
   */
  private async explain(error: unknown, placement: Placement, isHere: boolean): Promise<void> {
    // The HTTP chain has shown every other failure but a refusal.
    if (!isRefusal(error)) return;
    if (error.code === tooLateCode) return this.offerCall();
    const isLost = isHere && lostFareCodes.includes(error.code);
    await this.alert.showAlertWithSingleButton({
      message: escapeHtml(error.message),
      okText: isLost ? '重新查询' : '确定',
      backdropDismiss: !isLost,
      okCallback: isLost ? () => void this.searchAgain(placement) : undefined,
    });
  }

  /**
   * The number is loaded first because the text shows it. Only the copy in the text is escaped;
   * the dialler gets the number unchanged.
   */
  private async offerCall(): Promise<void> {
    const number = await firstValueFrom(this.info.getServiceNumber());
    await this.alert.showAlertWithCustomOptions({
      message: `航班时间太近无法预订，请电话联系客服（${escapeHtml(number)}）`,
      okText: '联系客服',
      okCallback: () => this.tel.callNumber(number),
    });
  }
}
