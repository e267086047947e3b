import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import {
  type Observable,
  TimeoutError,
  catchError,
  delay,
  firstValueFrom,
  map,
  of,
  switchMap,
  timeout,
} from 'rxjs';
import { isExpiredLogin } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { retryIf } from '@app/shared/format/retry-if';
import { FlightOrderPaymentHttpService } from '../../orders/flight-order-payment-http.service';
import { BunkPriceVerifyLoadingComponent } from '../confirmations/bunk-price-verify-loading.component';
import type { FlightOrderDetail, PrepayValidateResult } from '../../shared/order-records';

/** What the gateway says of a fare that is about to be paid. */
export type PriceVerdict =
  | { is: 'confirmed' }
  /** The flight leaves at another time; the traveller decides. */
  | { is: 'changed'; message: string }
  /** The fare has gone; a text tells that the order went with it. */
  | { is: 'gone'; message: string }
  /** The check did not even begin. Without a message, here and below, the user knows already. */
  | { is: 'refused'; message: string }
  | { is: 'unknown'; message: string };

const running = 1;
const flightChanged = 5;

function reasonOf(error: unknown): string {
  if (error instanceof TimeoutError) return '超时请重试';
  // An expired login leads to the sign-in and needs no words.
  if (isExpiredLogin(error)) return '';
  return (error as Error).message;
}

function verdictOf({ status, prepayValidateResult: message = '' }: PrepayValidateResult): PriceVerdict {
  if (!status) return { is: 'confirmed' };
  return { is: status === flightChanged ? 'changed' : 'gone', message };
}

/** Has the fare of an order confirmed, behind a window that shows the progress. */
@Injectable() // provided by the page
export class FlightPrepayValidationService {
  private readonly logger = getLogger('FlightPrepayValidationService');
  private readonly http = inject(FlightOrderPaymentHttpService);
  private readonly modals = inject(ModalController);
  private readonly destroyRef = inject(DestroyRef);

  /** Answers once the window is gone. */
  async validate(order: FlightOrderDetail): Promise<PriceVerdict> {
    const progress = await this.modals.create({
      component: BunkPriceVerifyLoadingComponent,
      componentProps: { order },
      backdropDismiss: false,
      htmlAttributes: { 'aria-label': '正在验证舱位价格' },
    });
    await progress.present();
    try {
      return await firstValueFrom(this.ask(order.id));
    } catch (error) {
      this.logger.warn('validatePriceObs', error);
      return { is: 'unknown', message: reasonOf(error) };
    } finally {
      await progress.dismiss();
    }
  }

  private ask(orderId: string): Observable<PriceVerdict> {
    // The pay page tells of a lost answer, and leads on from there.
    const ask = [orderId, undefined, undefined, skipErrorPopup()] as const;
    const query = this.http.queryPrepayValidateResult(...ask).pipe(
      delay(2000),
      retryIf(({ status }) => status === running),
      map(verdictOf),
    );
    return this.http.prepayValidate(...ask).pipe(
      map(() => undefined),
      catchError((error: unknown) => {
        this.logger.warn('prepayValidate', error);
        return of<PriceVerdict>({ is: 'refused', message: reasonOf(error) });
      }),
      switchMap(refusal => (refusal ? of(refusal) : query)),
      timeout(60_000),
      takeUntilDestroyed(this.destroyRef),
    );
  }
}
