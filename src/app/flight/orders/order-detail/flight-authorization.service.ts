import { Injectable, inject } from '@angular/core';
import { EMPTY, type Observable, catchError, map, of } from 'rxjs';
import { AuthorizeHttpService } from '@app/approval/authorize-http.service';
import { awaitedAuthorization } from '@app/approval/waiting-for';
import { isOrderInPhase } from '@app/core/constants/order-states';
import { skipErrorPopup } from '@app/core/http/skip-error-popup';
import { isSameId } from '@app/core/navigation/same-id';
import type { FlightOrderDetail } from '../../shared/order-records';
import { ticketAuthorizationOf } from '../../shared/ticket-authorization';

type Order = Pick<FlightOrderDetail, 'id' | 'status' | 'passengers'>;

/**
 * Returns "待授权" if a paid order waits for an authorisation before it is ticketed, else an empty text. An
 * unpaid order gives none: the user has to pay it first.
 */
export const authorizationOf = (order: Order): string =>
  isOrderInPhase('Flight', order.status, 'booked') ? ticketAuthorizationOf(order) : '';

/** Finds out whose authorisation a flight order waits for, since the order itself doesn't name them. */
@Injectable({ providedIn: 'root' })
export class FlightAuthorizationService {
  private readonly http = inject(AuthorizeHttpService);

  /** Emits a text such as "待 周予安 授权", or an empty text if the approvers are unknown. */
  find(order: Order): Observable<string> {
    if (!authorizationOf(order)) return of('');
    const query = { pageNumber: 1, pageSize: 50, authorizeStatus: ['WaitAuthorize' as const] };
    return this.http.getAuthorizeSheetPageList(query, undefined, skipErrorPopup('all')).pipe(
      map(({ content = [] }) => content.filter(({ orderId }) => isSameId(orderId, order.id))),
      map(sheets => awaitedAuthorization(sheets.map(sheet => ({ ...sheet, authorizeStatus: sheet.status })))),
      // An error is ignored: the order page then keeps the names that it knows, or shows "待授权" without them.
      catchError(() => EMPTY),
    );
  }
}
