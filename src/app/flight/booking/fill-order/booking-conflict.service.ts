import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, from, of, switchMap } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isBusinessError, unshownErrorText } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { injectPageWatch } from '@app/core/navigation/page-watch';
import type { FlightBookingRequest, RepeatFlightBookingResult } from '../../shared/booking-records';
import {
  type ConflictsTipOptions,
  type ConflictsTipResult,
  FlightConflictsTipComponent,
} from '../confirmations/flight-conflicts-tip.component';
import type { FlightRouteInfo } from '../../shared/flight-records';
import { FlightRepeatBookingHttpService } from '../flight-repeat-booking-http.service';
import { repeatQueryOf } from './booking-request';

/**
 * An order request with the flights that it books. They may differ from the flights in the booking form:
 * after the tap on the pay button, the page `overrun` offers cheaper ones.
 */
export interface OrderSubmission {
  readonly request: FlightBookingRequest;
  readonly flightRoutes: readonly FlightRouteInfo[];
  /** The start time of the search that found these flights. */
  readonly searchedAt: number | undefined;
}

/**
 * Whether the gateway allows this booking, although the passengers may have other flights at the same time.
 * If its answer has no `canBook`, the booking is allowed unless there are `blockBookingMessages`.
 */
const mayBook = (answer: RepeatFlightBookingResult | null): boolean =>
  answer?.canBook ?? !answer?.blockBookingMessages?.length;

/** Checks which other bookings the passengers of an order have. */
@Injectable()
export class BookingConflictService {
  private readonly logger = getLogger('FlightFillOrderService');
  private readonly repeats = inject(FlightRepeatBookingHttpService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly windows = inject(PopWindowService);
  private readonly watchPage = injectPageWatch();

  /**
   * Emits true if the passengers have no other flight at the same time, or if the user books despite the
   * conflict.
   */
  checkConflicts(submission: OrderSubmission): Observable<boolean> {
    return this.checkBookings(
      this.repeats.getRepeatFlightBooking(repeatQueryOf(submission.flightRoutes, submission.request)),
      answer => mayBook(answer) && !answer?.hasRepeat,
      answer => {
        const canBook = mayBook(answer);
        const messages = canBook ? answer.warningMessages : answer.blockBookingMessages;
        const tips = messages?.length ? messages : [canBook ? '乘机人已有冲突的行程' : '该行程无法预订'];
        return this.confirmConflicts({ tips, canBook });
      },
    );
  }

  /**
   * Emits whether the order may be sent. `bookings$` loads other bookings of the passengers, and `isFree`
   * returns whether they allow this order. If they don't, `confirm` asks the user.
   */
  checkBookings<Answer>(
    bookings$: Observable<Answer>,
    isFree: (answer: Answer) => boolean,
    confirm: (answer: Answer) => Promise<boolean>,
    message = '提交订单',
  ): Observable<boolean> {
    return defer(() => this.loading.show({ message: '提交订单...' })).pipe(
      switchMap(() => bookings$),
      // Several steps, because `OrderSubmitLock` ends the check between them if the user opens another page.
      switchMap(answer =>
        isFree(answer)
          ? of(true)
          : from(this.loading.dismiss()).pipe(
              switchMap(() => confirm(answer)),
              switchMap(async isConfirmed => {
                if (isConfirmed) await this.loading.show({ message });
                return isConfirmed;
              }),
            ),
      ),
      catchError((error: Error) => {
        this.logger.warn('checkBookings', error);
        // Only business errors have a message for users. Other messages, such as that of a `TypeError`, are
        // meant for developers.
        const text =
          unshownErrorText(error) &&
          (isBusinessError(error) ? error.message : '乘机人行程检查失败，尚未下单，请重试');
        if (text) void this.toast.showToast(text);
        return of(false);
      }),
    );
  }

  private async confirmConflicts(options: ConflictsTipOptions): Promise<boolean> {
    const { data } = await this.windows.show<ConflictsTipResult>({
      component: FlightConflictsTipComponent,
      componentProps: { options, showCloseButton: false },
      isWanted: this.watchPage(),
    });
    return data?.type === 'ToPlaceOrder';
  }
}
