import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { FrontUserOrderHttpService } from './front-user-order-http.service';
import { OrderPages } from './order-pages';
import type { OrderListQuery } from './records';

it('a reloaded list has as many orders as before, unless it starts from the top', async () => {
  const getOrders = vi.fn(({ searchAfter, pageSize }: OrderListQuery) => {
    const start = Number(searchAfter?.[0] ?? 0);
    const orders = Array.from({ length: pageSize }, (_, index) => ({ sortValues: [start + index + 1] }));
    return of({ orders, hasNext: true });
  });
  TestBed.configureTestingModule({
    providers: [{ provide: FrontUserOrderHttpService, useValue: { getOrders } }],
  });
  const pages = TestBed.runInInjectionContext(() => new OrderPages());
  // Returns the number of the last loaded order, for example [20]. `load([20])` then adds the orders 21 to
  // 30. `load()` reloads all orders that the list has by then.
  const load = async (after?: unknown[]) => (await firstValueFrom(pages.load({}, after))).next;
  expect(await load(await load())).toEqual([20]);
  expect(await load(await load())).toEqual([30]);
  expect(await load()).toEqual([30]);
  pages.startAnew();
  expect(await load()).toEqual([10]);
  expect(new Set(getOrders.mock.calls.map(([{ pageSize }]) => pageSize))).toEqual(new Set([10]));
});
