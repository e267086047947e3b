import { Injectable, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { Attempt } from '@app/booking/order-attempt';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { ErrorCode, isExpiredLogin, isRefusal } from '@app/core/http/app-error';
import { withOwnWords } from '@app/core/http/told-by-caller';
import { getLogger } from '@app/core/logging/logger';
import { type TrainBookingResult, TrainBookingStatus } from '../../booking-records';
import { TrainOrderHttpService } from '../../train-order-http.service';
import { TrainSeatProcessComponent } from './train-seat-process.component';

/**
 * How the search for seats ended. After "late", "gone" and "refused" nobody knows: the seats may still come.
 * - "unverified": the rail account has to be logged in again.
 * - "gone": the gateway has lost its own question to the railways.
 */
export type SeatsEnding =
  | { how: 'held'; orderId: string }
  | { how: 'gone' | 'refused'; message: string }
  | { how: 'late' | 'signedOut' }
  | NoSeats;
interface NoSeats {
  how: 'failed' | 'unverified' | 'cancelled';
  message: string;
}

/** Nothing has come of the order, and nothing will. */
export const hasNoSeats = (ending: SeatsEnding): ending is NoSeats =>
  ['failed', 'unverified', 'cancelled'].includes(ending.how);

const pauseMs = 2000;
const tickMs = 250;
const maxTicks = 20;
const unverified = '账号待核验';

const pause = (ms: number) => new Promise<undefined>(done => setTimeout(done, ms));

/** The answer as an ending, unless the railways are still looking. */
function endingOf({
  bookingStatus,
  trainOrderId = '',
  cancelled,
  result,
}: TrainBookingResult): SeatsEnding | undefined {
  const message = result ?? '';
  if (bookingStatus === TrainBookingStatus.success) return { how: 'held', orderId: trainOrderId };
  if (bookingStatus === TrainBookingStatus.fail) {
    return { how: message.includes(unverified) ? 'unverified' : 'failed', message };
  }
  return cancelled ? { how: 'cancelled', message } : undefined;
}

function endingAfter(error: unknown): SeatsEnding | undefined {
  if (isRefusal(error)) {
    return { how: error.code === ErrorCode.timeout ? 'gone' : 'refused', message: error.message };
  }
  // The user is at the sign-in already. After any other failure the search goes on, and so do the questions.
  return isExpiredLogin(error) ? { how: 'signedOut' } : undefined;
}

/** Follows a temporary order until it has seats, or gets none. */
@Injectable({ providedIn: 'root' })
export class TrainSeatOccupyService {
  private readonly http = inject(TrainOrderHttpService);
  private readonly windows = inject(ModalController);
  private readonly logger = getLogger('TrainSeatOccupyService');

  /** Covers the app meanwhile, unless the user has left. The time is in seconds. */
  async queryOccupyStatus(
    tempOrderId: string,
    waitTime: number,
    { isHere, isToTell }: Attempt,
  ): Promise<SeatsEnding> {
    const follow = () => this.follow(tempOrderId, waitTime * 1000, isToTell);
    if (!isHere()) return follow();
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
      const ending = await follow();
      if (ending.how === 'held') {
        clearInterval(ticking);
        progress.set(100);
        await pause(1500);
      }
      return ending;
    } finally {
      clearInterval(ticking);
      await opened.then(async () => (await created).dismiss()).catch(() => undefined);
    }
  }

  private async follow(tempOrderId: string, waitMs: number, isToTell: () => boolean): Promise<SeatsEnding> {
    let deadline = Date.now() + waitMs;
    const left = () => Math.max(0, deadline - Date.now());
    let hasSlept = false;
    for (;;) {
      const ending = await Promise.race([this.ask(tempOrderId), pause(left())]);
      // At the deadline the answer that has come still counts.
      await pause(Math.min(pauseMs, left()));
      if (ending) return ending;
      // Another user's session can't tell.
      if (!isToTell()) return { how: 'signedOut' };
      if (left()) continue;
      // Timers stand still while the phone sleeps, and the seats may have come long since.
      if (hasSlept || Date.now() < deadline + pauseMs) return { how: 'late' };
      hasSlept = true;
      deadline = Date.now() + 2 * pauseMs;
    }
  }

  /** One question; no ending while the railways are looking, or when no answer came. */
  async ask(tempOrderId: string): Promise<SeatsEnding | undefined> {
    try {
      return endingOf(
        await firstValueFrom(this.http.queryBookingResult(tempOrderId, undefined, undefined, withOwnWords())),
      );
    } catch (error) {
      this.logger.warn('queryOccupyStatus', error);
      return endingAfter(error);
    }
  }
}
