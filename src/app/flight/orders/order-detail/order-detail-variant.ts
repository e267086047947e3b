import { Injectable, type Provider, inject } from '@angular/core';
import { type Observable, map, of, take } from 'rxjs';
import type { AppError } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import type { FlightOrderDetail } from '../../shared/order-records';

/**
 * The differences between corporate and government users on the page of a flight order, and on the pages with
 * its passengers and its deliveries.
 */
@Injectable()
export abstract class OrderDetailVariant {
  protected readonly router = inject(RouterService);

  /**
   * Whether the order is that of a government user. The page then also shows the passengers' official cards
   * (公务卡) and paying units, and the result of their check.
   */
  abstract readonly isGov: boolean;
  /** Whether the request for the voucher (报销凭证) also needs the user's invoice title. */
  abstract needInvoiceInfo(order: FlightOrderDetail): boolean;
  /** Returns the message that the user sees if the gateway refuses the request for a voucher. */
  voucherRefusal({ message }: AppError): string {
    return message;
  }
  /**
   * The path of the booking form for replacement flights, relative to the URL of the order page. The page
   * offers such flights if the order was cancelled because its fare had changed.
   */
  abstract readonly fillOrderPath: Observable<string>;
  abstract searchAgain(): void;
}

@Injectable()
class TmcOrderDetailVariant extends OrderDetailVariant {
  readonly isGov = false;
  readonly fillOrderPath = of('fill-order');

  needInvoiceInfo(order: FlightOrderDetail): boolean {
    return !!order.flightOrderOperation.canApplyInvoice;
  }

  override voucherRefusal({ code, message }: AppError): string {
    return code >= 1 && code <= 4 ? message : '请求错误，请重试!';
  }

  searchAgain(): void {
    void this.router.navigateRoot('/tabs/tmc/flight');
  }
}

@Injectable()
class GovOrderDetailVariant extends OrderDetailVariant {
  readonly isGov = true;
  readonly fillOrderPath = inject(AuthService).isGovernment$.pipe(
    take(1),
    map(isGovernment => (isGovernment ? 'fill-order-gp' : 'fill-order')),
  );

  needInvoiceInfo(order: FlightOrderDetail): boolean {
    return order.status === 'Returned';
  }

  searchAgain(): void {
    void this.router.navigateRoot('/tabs/gp-sk/flight', false, { queryParams: { isResearch: true } });
  }
}

export const tmcOrderDetailVariant: Provider = {
  provide: OrderDetailVariant,
  useClass: TmcOrderDetailVariant,
};
export const govOrderDetailVariant: Provider = {
  provide: OrderDetailVariant,
  useClass: GovOrderDetailVariant,
};
