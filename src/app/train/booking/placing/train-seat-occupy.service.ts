import { Injectable, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { SubmitContext } from '@app/booking/order-submit-lock';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { AppError, ErrorCode, isExpiredLogin, mayHaveSucceeded } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { type TrainBookingResult, TrainBookingStatus } from '../../booking-records';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { TrainSeatProcessComponent } from './train-seat-process.component';

/**
 * Result of polling for the seats of an order. "held" means that the order has its seats.
 *
 * With these results, the order won't get seats any more:
 * - "failed", "cancelled"
 * - "unverified": the user has to log in to the 12306 account again.
 *
 * With these results, the order may still get seats:
 * - "late": the waiting time is over, so the app has stopped polling.
 * - "railTimeout": the railways didn't answer the gateway in time.
 * - "pollFailed": the gateway answered the app's poll with another error.
 * - "signedOut": the user is no longer signed in to this app.
 */
export type SeatsResult =
  | { kind: 'held'; orderId: string }
  | { kind: 'railTimeout' | 'pollFailed'; message: string }
  | { kind: 'late' | 'signedOut' }
  | NoSeats;
interface NoSeats {
  kind: 'failed' | 'unverified' | 'cancelled';
  message: string;
}

/** True if the order has failed and won't get seats any more. */
export const hasNoSeats = (result: SeatsResult): result is NoSeats =>
  ['failed', 'unverified', 'cancelled'].includes(result.kind);

const pauseMs = 2000;
const tickMs = 250;
const maxTicks = 20;
const unverified = '账号待核验';

const pause = (ms: number) => new Promise<undefined>(done => setTimeout(done, ms));

/**
 * Reads the result from a response of the gateway. Undefined while the railways are still looking for seats.
 */
function endingOf({
  bookingStatus,
  trainOrderId = '',
  cancelled,
  result,
}: TrainBookingResult): SeatsResult | undefined {
  const message = result ?? '';
  if (bookingStatus === TrainBookingStatus.success) return { kind: 'held', orderId: trainOrderId };
  if (bookingStatus === TrainBookingStatus.fail) {
    return { kind: message.includes(unverified) ? 'unverified' : 'failed', message };
  }
  return cancelled ? { kind: 'cancelled', message } : undefined;
}

function endingAfter(error: unknown): SeatsResult | undefined {
  // After a lost response or a fault of the gateway, polling continues.
  if (!(error instanceof AppError) || mayHaveSucceeded(error)) return undefined;
  // After an expired session, the sign-in page is already open.
  if (isExpiredLogin(error)) return { kind: 'signedOut' };
  return { kind: error.code === ErrorCode.timeout ? 'railTimeout' : 'pollFailed', message: error.message };
}

/**
 * Polls a new order until the railways have found seats for it or it has failed. Until then, the order has
 * only a temporary id.
 */
@Injectable({ providedIn: 'root' })
export class TrainSeatOccupyService {
  private readonly http = inject(TrainOrderHttpService);
  private readonly windows = inject(ModalController);
  private readonly logger = getLogger('TrainSeatOccupyService');

  /**
   * Polls for the seats of an order, for `waitTime` seconds. Shows a progress overlay if the booking form is
   * still open.
   */
  async queryOccupyStatus(
    tempOrderId: string,
    waitTime: number,
    { isPageActive, isSameUser }: SubmitContext,
  ): Promise<SeatsResult> {
    const follow = () => this.follow(tempOrderId, waitTime * 1000, isSameUser);
    if (!isPageActive()) return follow();
    const progress = signal(0);
    const created = this.windows.create({
      component: TrainSeatProcessComponent,
      componentProps: { progress },
      backdropDismiss: false,
      cssClass: 'custom-modal',
      htmlAttributes: { 'aria-label': '正在占座' },
    });
    const opened = created.then(modal => modal.present());
    let ticks = 0;
    const ticking = setInterval(() => {
      progress.update(value => value + (Math.ceil(10 * Math.random()) % (99 - value)));
      if (++ticks === maxTicks) clearInterval(ticking);
    }, tickMs);
    try {
      const result = await follow();
      if (result.kind === 'held') {
        clearInterval(ticking);
        progress.set(100);
        await pause(1500);
      }
      return result;
    } finally {
      clearInterval(ticking);
      await opened.then(async () => (await created).dismiss()).catch(() => undefined);
    }
  }

  private async follow(tempOrderId: string, waitMs: number, isSameUser: () => boolean): Promise<SeatsResult> {
    let deadline = Date.now() + waitMs;
    const left = () => Math.max(0, deadline - Date.now());
    let hasSlept = false;
    for (;;) {
      const result = await Promise.race([this.pollOnce(tempOrderId), pause(left())]);
      await pause(Math.min(pauseMs, left()));
      // After each poll the app pauses, and only then looks at the result. If there is one, it counts, even
      // if the waiting time has ended during this pause.
      if (result) return result;
      // Another user has signed in, whose session can't load this order.
      if (!isSameUser()) return { kind: 'signedOut' };
      if (left()) continue;
      // The waiting time is over: stop polling. But if it ended long ago, the phone was asleep and the app
      // couldn't poll. The order may have got its seats meanwhile, so poll a little longer.
      if (hasSlept || Date.now() < deadline + pauseMs) return { kind: 'late' };
      hasSlept = true;
      deadline = Date.now() + 2 * pauseMs;
    }
  }

  /**
   * Polls once. Returns undefined if the app must poll again: the railways are still looking for seats, or
   * the response was lost.
   */
  async pollOnce(tempOrderId: string): Promise<SeatsResult | undefined> {
    try {
      return endingOf(
        await firstValueFrom(
          this.http.queryBookingResult(tempOrderId, undefined, undefined, skipErrorPopup('all')),
        ),
      );
    } catch (error) {
      this.logger.warn('queryOccupyStatus', error);
      return endingAfter(error);
    }
  }
}
