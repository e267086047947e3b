import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, of, switchMap } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { isBusinessError, untoldText } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import type { FlightBookingRequest, RepeatFlightBookingResult } from '../../shared/booking-records';
import {
  type ConflictsTipOptions,
  type ConflictsTipResult,
  FlightConflictsTipComponent,
} from '../confirmations/flight-conflicts-tip.component';
import type { FlightRouteInfo } from '../../shared/flight-records';
import { FlightRepeatBookingHttpService } from '../flight-repeat-booking-http.service';
import { repeatQueryOf } from './booking-request';

/** The order and the trips in it, which are not those of the fill order once a cheaper flight was taken. */
export interface OrderSubmission {
  readonly request: FlightBookingRequest;
  readonly trips: readonly FlightRouteInfo[];
  /** When the search began that has found them. */
  readonly searchedAt: number | undefined;
}

/** Nothing found may come as an empty record. An explicit `false` is a refusal, also without a message. */
const mayBook = (answer: RepeatFlightBookingResult | null): boolean =>
  answer?.canBook ?? !answer?.blockBookingMessages?.length;

/** Asks what else the passengers of an order have booked. */
@Injectable()
export class BookingConflictService {
  private readonly logger = getLogger('FlightFillOrderService');
  private readonly repeats = inject(FlightRepeatBookingHttpService);
  private readonly loading = inject(LoadingService);
  private readonly toast = inject(ToastService);
  private readonly windows = inject(PopWindowService);
  /** The user has seen what there is and wants the order all the same. */
  private readonly confirmed = new WeakSet<OrderSubmission>();

  /** Whether the passengers fly at that time already, and the user wants the order all the same. */
  askConflicts(submission: OrderSubmission): Observable<boolean> {
    if (this.confirmed.has(submission)) return of(true);
    return this.askBookings(
      this.repeats.getRepeatFlightBooking(repeatQueryOf(submission.trips, submission.request)),
      answer => mayBook(answer) && !answer?.hasRepeat,
      async answer => {
        const canBook = mayBook(answer);
        const messages = canBook ? answer.warningMessages : answer.blockBookingMessages;
        const tips = messages?.length ? messages : [canBook ? '乘机人已有冲突的行程' : '该行程无法预订'];
        const isWanted = await this.confirmConflicts({ tips, canBook });
        if (isWanted) this.confirmed.add(submission);
        return isWanted;
      },
    );
  }

  /** Asks what else the passengers have booked. Unless that leaves the way free, the user decides. */
  askBookings<Answer>(
    question$: Observable<Answer>,
    isFree: (answer: Answer) => boolean,
    confirm: (answer: Answer) => Promise<boolean>,
    message = '提交订单',
  ): Observable<boolean> {
    return defer(() => this.loading.show({ message: '提交订单...' })).pipe(
      switchMap(() => question$),
      switchMap(async answer => {
        if (isFree(answer)) return true;
        await this.loading.dismiss();
        if (!(await confirm(answer))) return false;
        await this.loading.show({ message });
        return true;
      }),
      catchError((error: Error) => {
        this.logger.warn('askBookings', error);
        // What an answer breaks that can't be read is in words for developers.
        const text =
          untoldText(error) && (isBusinessError(error) ? error.message : '订单检查失败，请稍后重试');
        if (text) void this.toast.showToast(text);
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
}
