import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type Observable, of } from 'rxjs';
import { OrderCentreService } from '@app/booking/order-centre.service';
import { UnconfirmedOrdersService } from '@app/booking/unconfirmed-orders.service';
import { PageDataService } from '@app/core/session/page-data.service';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import type { OrderListItem } from '@app/mine/orders/records';

/**
 * Provides what `UnconfirmedOrdersService` needs in tests: a device storage, and the gateway's list of the
 * user's latest orders.
 */
export function provideUnconfirmedOrders(listed: Partial<OrderListItem>[] = []) {
  const device = new Map<string, unknown>();
  const getOrders = vi.fn((): Observable<{ orders: Partial<OrderListItem>[] }> => of({ orders: listed }));
  const centre = {
    /** Opens the order's page, which loads the order at once. The page has its id as text, from the URL. */
    openOrder: vi.fn(async (_detailPath: string, orderId: string) => {
      TestBed.inject(UnconfirmedOrdersService).markKnown(String(orderId), false);
      return true;
    }),
    urlOf: async () => '',
    url$: of('/tabs/tmc/orders'),
  };
  const pageData = {
    get: (key: string) => of(device.get(key)),
    set: (key: string, value: unknown) => of(void device.set(key, value)),
  };
  const providers: EnvironmentProviders = makeEnvironmentProviders([
    { provide: OrderCentreService, useValue: centre },
    { provide: FrontUserOrderHttpService, useValue: { getOrders } },
    { provide: PageDataService, useValue: pageData },
  ]);
  return { providers, centre, getOrders, device };
}
