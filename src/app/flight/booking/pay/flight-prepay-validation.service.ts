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
import { getLogger } from '@app/core/logging/logger';
import { retryIf } from '@app/shared/format/retry-if';
import { FlightOrderPaymentHttpService } from '../../orders/flight-order-payment-http.service';
import { BunkPriceVerifyLoadingComponent } from '../../shared/confirmations/bunk-price-verify-loading.component';
import type { FlightOrderDetail, PrepayValidateResult } from '../../shared/order-records';

/** What the gateway says of a fare that is about to be paid. */
export type PriceVerdict =
  | { is: 'confirmed' }
  /** The flight leaves at another time; the traveller decides. */
  | { is: 'changed'; message: string }
  /** The fare has gone; a text tells that the order went with it. */
  | { is: 'gone'; message: string }
  /** The check did not even begin. */
  | { is: 'refused'; message: string }
  | { is: 'unknown'; message: string };

const running = 1;
const flightChanged = 5;

function verdictOf({ status, prepayValidateResult: message = '' }: PrepayValidateResult): PriceVerdict {
  if (status === 0) return { is: 'confirmed' };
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
      return {
        is: 'unknown',
        message: error instanceof TimeoutError ? '超时请重试' : (error as Error).message,
      };
    } finally {
      await progress.dismiss();
    }
  }

  private ask(orderId: string): Observable<PriceVerdict> {
    const query = this.http.queryPrepayValidateResult(orderId).pipe(
      delay(2000),
      retryIf(({ status }) => status === running),
      map(verdictOf),
    );
    return this.http.prepayValidate(orderId).pipe(
      map(() => undefined),
      catchError((error: Error) => {
        this.logger.warn('prepayValidate', error);
        return of<PriceVerdict>({ is: 'refused', message: error.message });
      }),
      switchMap(refusal => (refusal ? of(refusal) : query)),
      timeout(60_000),
      takeUntilDestroyed(this.destroyRef),
    );
  }
}
