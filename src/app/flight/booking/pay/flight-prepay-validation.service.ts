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
import { isExpiredLogin, isUnsent } from '@app/core/http/app-error';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { getLogger } from '@app/core/logging/logger';
import { retryIf } from '@app/shared/format/retry-if';
import { FlightOrderPaymentHttpService } from '../../orders/flight-order-payment-http.service';
import { BunkPriceVerifyLoadingComponent } from '../confirmations/bunk-price-verify-loading.component';
import type { FlightOrderDetail, PrepayValidateResult } from '../../shared/order-records';

/** The result of the gateway's fare check before a payment. */
export type PriceCheckResult =
  | { is: 'confirmed' }
  /** The departure time has changed, so the user decides whether to pay. */
  | { is: 'changed'; message: string }
  /** The fare is no longer available. If there is a message, the gateway has also cancelled the order. */
  | { is: 'gone'; message: string }
  /**
   * `refused`: the fare check couldn't be started. `unknown`: it was started, but its result didn't arrive.
   * An empty message means that the user has already seen the error.
   */
  | { is: 'refused'; message: string }
  | { is: 'unknown'; message: string };

const confirmed = 0;
const running = 1;
const flightChanged = 5;

function reasonOf(error: unknown): string {
  if (error instanceof TimeoutError) return '超时请重试';
  // An expired login opens the sign-in page, so it needs no message.
  if (isExpiredLogin(error)) return '';
  return (error as Error).message;
}

function priceCheckResultOf({
  status,
  prepayValidateResult: message = '',
}: PrepayValidateResult): PriceCheckResult {
  if (status === confirmed) return { is: 'confirmed' };
  return { is: status === flightChanged ? 'changed' : 'gone', message };
}

/** Checks whether the fare of an order is still on sale, while a window shows the progress. */
@Injectable() // provided by the page
export class FlightPrepayValidationService {
  private readonly logger = getLogger('FlightPrepayValidationService');
  private readonly http = inject(FlightOrderPaymentHttpService);
  private readonly modals = inject(ModalController);
  private readonly destroyRef = inject(DestroyRef);

  /**
   * Returns the result after the progress window has closed. Throws if the phone has no network: the pay sheet
   * then shows the error and stays open.
   */
  async validate(order: FlightOrderDetail): Promise<PriceCheckResult> {
    const progress = await this.modals.create({
      component: BunkPriceVerifyLoadingComponent,
      componentProps: { order },
      backdropDismiss: false,
      htmlAttributes: { 'aria-label': '正在验证舱位价格' },
    });
    await progress.present();
    try {
      return await firstValueFrom(this.checkFare(order.id));
    } catch (error) {
      this.logger.warn('validatePriceObs', error);
      if (isUnsent(error)) throw error;
      return { is: 'unknown', message: reasonOf(error) };
    } finally {
      await progress.dismiss();
    }
  }

  private checkFare(orderId: string): Observable<PriceCheckResult> {
    // The arguments of both requests of the fare check. The pay page itself shows why they have failed.
    const args = [orderId, undefined, undefined, skipErrorPopup('all')] as const;
    const query = this.http.queryPrepayValidateResult(...args).pipe(
      // The gateway may send the status as text, or leave out 0. Without any data, there is no result yet.
      map(answer => ({ ...answer, status: Number(answer ? (answer.status ?? confirmed) : running) })),
      delay(2000),
      retryIf(({ status }) => status === running),
      map(priceCheckResultOf),
    );
    return this.http.prepayValidate(...args).pipe(
      map(() => undefined),
      catchError((error: unknown) => {
        this.logger.warn('prepayValidate', error);
        if (isUnsent(error)) throw error;
        return of<PriceCheckResult>({ is: 'refused', message: reasonOf(error) });
      }),
      switchMap(refusal => (refusal ? of(refusal) : query)),
      timeout(60_000),
      takeUntilDestroyed(this.destroyRef),
    );
  }
}
