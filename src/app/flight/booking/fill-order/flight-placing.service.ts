import { Injectable, inject } from '@angular/core';
import {
  type Observable,
  catchError,
  defer,
  filter,
  finalize,
  firstValueFrom,
  map,
  of,
  switchMap,
  takeUntil,
} from 'rxjs';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { AppError, ErrorType } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { TelService } from '@app/core/common/tel.service';
import type { FlightBookingRequest, FlightBookingResult } from '../../shared/booking-records';
import {
  type ConflictsTipOptions,
  type ConflictsTipResult,
  FlightConflictsTipComponent,
} from '../../shared/confirmations/flight-conflicts-tip.component';
import { FillInService } from '../../shared/fill-in.service';
import { FlightBookingStatus } from '../../shared/flight-codes';
import { FlightLine } from '../../shared/flight-line';
import type { FlightRouteInfo } from '../../shared/flight-records';
import { FlightRepeatBookingHttpService } from '../../shared/flight-repeat-booking-http.service';
import type { FlightPayPageData } from '../../shared/order-records';
import { repeatQueryOf } from './booking-request';
import { FillOrderLine } from './fill-order-line';
import { FillOrderPassengers } from './fill-order-passengers';

/** The order and the trips in it, which are not those of the fill order once a cheaper flight was taken. */
export interface Placement {
  readonly request: FlightBookingRequest;
  readonly trips: readonly FlightRouteInfo[];
}

const hasNoAnswer = ({ errorType }: AppError): boolean =>
  errorType === ErrorType.http || errorType === ErrorType.timeout || errorType === ErrorType.unknown;
/** The fare has changed, the seats are gone, or the cabin is closed. */
const lostFareCodes = [1, 8, 9];
const tooLateCode = 11;

/** Places the orders of all lines: one attempt at a time, from the tap to its end. */
@Injectable()
export class FlightPlacingService {
  private readonly logger = getLogger('FlightFillOrderService');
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
  private readonly windows = inject(PopWindowService);
  private readonly info = inject(CommonInfoService);
  private readonly tel = inject(TelService);
  /** Between the tap and the end of what follows from it, as long as the user stays. */
  private running?: object;

  /**
   * Asks, and places the order after a "yes". Once `left$` has told that the user is gone no answer places it any
   * more; an order on its way is still followed to its end.
   */
  attempt(questions$: Observable<boolean>, placement: Placement, left$: Observable<unknown>): void {
    if (this.running) return;
    const mine = (this.running = {});
    const release = () => {
      if (this.running !== mine) return;
      this.running = undefined;
      void this.loading.dismiss();
    };
    const address = this.router.getCurrentUrl();
    const isStillThere = () => this.running === mine && this.router.getCurrentUrl() === address;
    const leaving = left$.subscribe(release);
    questions$
      .pipe(
        takeUntil(left$),
        filter(Boolean),
        switchMap(() => this.place(placement, isStillThere)),
        finalize(() => {
          leaving.unsubscribe();
          release();
        }),
      )
      .subscribe({ error: (error: unknown) => this.logger.warn('attempt', error) });
  }

  /** Whether the passengers fly at that time already, and the user wants the order all the same. */
  askConflicts({ request, trips }: Placement): Observable<boolean> {
    return this.askBookings(
      this.repeats.getRepeatFlightBooking(repeatQueryOf(trips, request)),
      ({ canBook, hasRepeat }) => !!canBook && !hasRepeat,
      ({ canBook, warningMessages, blockBookingMessages }) =>
        this.confirmConflicts({
          tips: (canBook ? warningMessages : blockBookingMessages) ?? [],
          canBook: !!canBook,
        }),
    );
  }

  /** Asks what else the passengers have booked. Unless that leaves the way free, the user decides. */
  askBookings<Answer>(
    question$: Observable<Answer>,
    isFree: (answer: Answer) => boolean,
    confirm: (answer: Answer) => Promise<boolean>,
  ): Observable<boolean> {
    return defer(() => this.loading.show({ message: '提交订单...' })).pipe(
      switchMap(() => question$),
      switchMap(async answer => {
        if (isFree(answer)) return true;
        await this.loading.dismiss();
        if (!(await confirm(answer))) return false;
        await this.loading.show({ message: '提交订单' });
        return true;
      }),
      catchError((error: unknown) => {
        this.logger.warn('askBookings', error);
        if (error instanceof AppError) void this.toast.showToast(error.message);
        return of(false);
      }),
    );
  }

  private async confirmConflicts(options: ConflictsTipOptions): Promise<boolean> {
    const { data } = await this.windows.show<ConflictsTipResult>({
      component: FlightConflictsTipComponent,
      componentProps: { options, showCloseButton: false },
    });
    return data?.type === 'ToPlaceOrder';
  }

  private async place(placement: Placement, isStillThere: () => boolean): Promise<void> {
    this.passengers.cacheTravellers();
    this.logger.info('placeAskOrder', placement.request.routes);
    try {
      const result = await firstValueFrom(this.fillIn.placeOrder(placement.request));
      this.logger.info('processAskOrderResult', result);
      if (isStillThere()) await this.loading.dismiss();
      await this.follow(result, isStillThere());
    } catch (error) {
      this.logger.warn('placeAskOrder', error);
      if (isStillThere()) await this.loading.dismiss();
      if (error instanceof AppError) await this.explain(error, placement);
    }
  }

  private async follow(result: FlightBookingResult, isStillThere: boolean): Promise<void> {
    const { orderId, status, bookingResult } = result;
    const showOrder = () => this.router.backToOrder(this.line.orderAddress(orderId));
    if (status === FlightBookingStatus.Success) {
      if (!isStillThere) {
        await this.alert.showAlertWithCustomOptions({
          message: '订单已提交，请尽快支付',
          okText: '查看订单',
          okCallback: () => void showOrder(),
        });
        return;
      }
      const entry: FlightPayPageData = { orderId, from: 'fill' };
      await firstValueFrom(this.pageData.set(this.line.payKey, entry));
      await this.router.push('pay');
    } else if (status === FlightBookingStatus.Booking) {
      // The order exists, and only its own page can tell how it went.
      void this.toast.showToast('订座结果尚未返回，请在订单中查看');
      await showOrder();
    } else {
      await this.alert.showAlertWithSingleButton({
        title: '订座失败',
        message: `${escapeHtml(bookingResult ?? '')}，点击确定将重新为您查询机票`,
        okText: '我知道了',
        backdropDismiss: false,
        okCallback: () => void this.ways.searchAgain(),
      });
    }
  }

  private async explain(error: AppError, placement: Placement): Promise<void> {
    if (hasNoAnswer(error)) return this.findOut(placement);
    // The HTTP chain has shown every failure but a refusal.
    if (error.errorType !== ErrorType.business) return;
    if (error.code === tooLateCode) return this.offerCall();
    const isLost = lostFareCodes.includes(error.code);
    await this.alert.showAlertWithSingleButton({
      message: escapeHtml(error.message),
      okText: isLost ? '重新查询' : '确定',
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

  /** The order went out and no answer came back. Had it not been taken, the flight would still be free to book. */
  private async findOut({ request, trips }: Placement): Promise<void> {
    const isFree = await firstValueFrom(
      this.repeats.getRepeatFlightBooking(repeatQueryOf(trips, request)).pipe(
        map(({ canBook }) => !!canBook),
        catchError(() => of(false)),
      ),
    );
    if (isFree) return;
    await this.alert.showAlertWithCustomOptions({
      title: '订单可能已提交',
      message: '网络异常，未收到预订结果。请先查看订单，避免重复预订',
      okText: '查看订单',
      okCallback: () => void this.router.navigateRoot(this.line.orderRoot),
    });
  }
}
