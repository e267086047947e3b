import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, firstValueFrom, map, of } from 'rxjs';
import { type Attempt, OrderAttempt } from '@app/booking/order-attempt';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorType, isRefusal, lostConnection, mayHaveHappened } from '@app/core/http/app-error';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { untilNextUser } from '@app/core/session/user-state';
import { TelService } from '@app/core/common/tel.service';
import type { FlightBookingResult } from '../../shared/booking-records';
import { FillInService } from '../fill-in.service';
import { FlightBookingStatus } from '../../shared/flight-codes';
import { FlightLine } from '../../shared/flight-line';
import { FlightRepeatBookingHttpService } from '../flight-repeat-booking-http.service';
import type { FlightPayPageData } from '../../shared/order-records';
import { repeatQueryOf } from './booking-request';
import { FillOrderLine } from './fill-order-line';
import { FillOrderPassengers } from './fill-order-passengers';
import { OtherBookingsService, type Placement } from './other-bookings.service';

/** The fare has changed, the seats are gone, or the cabin is closed. */
const lostFareCodes = [1, 8, 9];
const tooLateCode = 11;

/** Places the orders of all lines, and tells how that went. */
@Injectable()
export class FlightPlacingService {
  private readonly logger = getLogger('FlightFillOrderService');
  private readonly attempts = inject(OrderAttempt);
  private readonly bookings = inject(OtherBookingsService);
  private readonly fillIn = inject(FillInService);
  private readonly repeats = inject(FlightRepeatBookingHttpService);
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
  /** What the last tap is about. */
  private wanted?: Placement;

  /** Asks, and places the order after a "yes", unless an attempt is under way. */
  attempt(questions$: Observable<boolean>, placement: Placement, left$: Observable<unknown>): void {
    this.wanted = placement;
    this.attempts.run(questions$, left$, attempt => this.place(placement, attempt));
  }

  private async place(placement: Placement, { isHere, isToTell }: Attempt): Promise<void> {
    this.passengers.cacheTravellers();
    this.logger.info('placeAskOrder', placement.request.routes);
    let isHeard = false;
    // Known before the answer: whoever leaves and comes back meanwhile must not place it again.
    this.attempts.askFirst(() => (isHeard ? of(true) : this.bookings.askConflicts(this.wanted!)), true);
    try {
      const result = await firstValueFrom(this.fillIn.placeOrder(placement.request).pipe(this.ofThisUser()));
      if (!isToTell()) return;
      this.logger.info('processAskOrderResult', result);
      isHeard = isHere();
      if (isHere()) await this.loading.dismiss();
      await this.follow(result, isHere());
    } catch (error) {
      this.logger.warn('placeAskOrder', error);
      if (!isToTell()) return;
      isHeard = !mayHaveHappened(error);
      if (isHere()) await this.loading.dismiss();
      await this.explain(error, placement, isHere());
    }
  }

  private async follow(result: FlightBookingResult, isHere: boolean): Promise<void> {
    const { orderId, status, bookingResult } = result;
    const address = this.line.orderAddress(orderId);
    if (status === FlightBookingStatus.Success) {
      if (!isHere) {
        await this.attempts.tellPlaced(address);
        return;
      }
      const entry: FlightPayPageData = { orderId, from: 'fill' };
      await firstValueFrom(this.pageData.set(this.line.payKey, entry));
      await this.router.push('pay');
    } else if (status === FlightBookingStatus.Booking) {
      // The order exists, and only its own page can tell how it went.
      const message = '订座结果尚未返回，请在订单中查看';
      if (!isHere) return this.attempts.tellPlaced(address, message);
      void this.toast.showToast(message);
      await this.router.backToOrder(address);
    } else {
      const reason = escapeHtml(bookingResult ?? '');
      const title = '订座失败';
      if (!isHere) return this.alert.showAlertWithSingleButton({ title, message: reason });
      await this.alert.showAlertWithSingleButton({
        title,
        message: `${reason}，点击确定将重新为您查询机票`,
        okText: '我知道了',
        backdropDismiss: false,
        okCallback: () => void this.ways.searchAgain(),
      });
    }
  }

  private async explain(error: unknown, placement: Placement, isHere: boolean): Promise<void> {
    if (mayHaveHappened(error)) return this.findOut(error, placement);
    // The HTTP chain has shown every other failure but a refusal.
    if (!isRefusal(error)) return;
    if (error.code === tooLateCode) return this.offerCall();
    const isLost = isHere && lostFareCodes.includes(error.code);
    await this.alert.showAlertWithSingleButton({
      message: escapeHtml(error.message),
      okText: isLost ? '重新查询' : '确定',
      backdropDismiss: !isLost,
      okCallback: isLost ? () => void this.ways.searchAgain() : undefined,
    });
  }

  private async offerCall(): Promise<void> {
    const number = await firstValueFrom(this.info.getServiceNumber());
    await this.alert.showAlertWithCustomOptions({
      message: `航班时间太近无法预订，请电话联系客服（${escapeHtml(number)}）`,
      okText: '联系客服',
      okCallback: () => this.tel.callNumber(number),
    });
  }

  /**
   * The order went out, and nobody has told what became of it. Had the gateway dropped the order the flight would still
   * be free, but not after a time-out: then it may be at work.
   */
  private async findOut(error: unknown, placement: Placement): Promise<void> {
    const isAtWork = error instanceof AppError && error.code === ErrorType.timeout;
    if (isAtWork || !(await this.isFree(placement))) return this.attempts.tellUnsure(this.line.orderRoot);
    const message = escapeHtml(error instanceof AppError ? error.message : lostConnection);
    await this.alert.showAlertWithSingleButton({ message });
  }

  private isFree({ request, trips }: Placement): Promise<boolean> {
    return firstValueFrom(
      this.repeats.getRepeatFlightBooking(repeatQueryOf(trips, request), undefined, withOwnWords()).pipe(
        map(({ canBook }) => !!canBook),
        catchError(() => of(false)),
      ),
    );
  }
}
