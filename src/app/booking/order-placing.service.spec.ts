import { TestBed } from '@angular/core/testing';
import { type Observable, Subject, of } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { RouterService } from '@app/core/navigation/router.service';
import { FrontUserOrderHttpService } from '@app/mine/orders/front-user-order-http.service';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { OrderAttempt } from './order-attempt';
import { OrderCentreService } from './order-centre.service';
import { OrderPlacing } from './order-placing.service';
import { isForPeople } from './same-people';

function setup(listed: string[] = []) {
  const centre = { openOrder: vi.fn(async () => undefined), addressOf: async () => '', address$: of('') };
  const getOrders = vi.fn(() => of({ orders: listed.map(id => ({ id })) }));
  TestBed.configureTestingModule({
    providers: [
      OrderAttempt,
      OrderPlacing,
      provideOverlays(new FakeOverlays()),
      { provide: RouterService, useValue: { getCurrentUrl: () => '/fill-order' } },
      { provide: OrderCentreService, useValue: centre },
      { provide: FrontUserOrderHttpService, useValue: { getOrders } },
    ],
  });
  const placing = TestBed.inject(OrderPlacing);
  const left = new Subject<void>();
  const answers: Subject<string>[] = [];
  const send = vi.fn(() => {
    answers.push(new Subject());
    return answers.at(-1)!;
  });
  const [pay, refuse] = [vi.fn(async () => undefined), vi.fn()];
  const settled = () => new Promise(done => setTimeout(done, 5));
  const tap = async (isComplete: Observable<boolean> = of(true)) => {
    const isWanted = ({ id }: { id: string }) => id === 'wanted';
    placing.attempt(isComplete, { segment: 's', message: '', send, isWanted, pay, refuse }, left);
    await settled();
  };
  return { centre, getOrders, left, answers, send, pay, refuse, settled, tap };
}

it('leads to the order whose answer was lost, also in a later visit that starts with an empty form', async () => {
  const { centre, answers, left, send, settled, tap } = setup(['other', 'wanted']);
  await tap();
  answers[0].error(new Error('lost'));
  await settled();
  left.next();
  await tap(of(false));
  expect(centre.openOrder).not.toHaveBeenCalled();
  await tap();
  expect(centre.openOrder).toHaveBeenCalledWith('s', 'wanted');
  expect(send).toHaveBeenCalledTimes(1);
});

it('waits for an order on its way when the user has left and come back', async () => {
  const { answers, getOrders, left, send, settled, tap } = setup(['wanted']);
  await tap();
  left.next();
  await tap();
  expect(getOrders).not.toHaveBeenCalled();
  answers[0].next('wanted');
  await settled();
  expect(getOrders).toHaveBeenCalledTimes(1);
  expect(send).toHaveBeenCalledTimes(1);
});

it.each([
  [ErrorType.business, 1],
  [ErrorType.system, ErrorCode.wrongParameter],
])('orders again at once after a "no" of type %i and code %i', async (type, code) => {
  const { answers, getOrders, refuse, send, settled, tap } = setup(['other']);
  await tap();
  answers[0].error(new AppError(type, code, 'no'));
  await settled();
  expect(refuse).toHaveBeenCalledTimes(1);
  await tap();
  expect(getOrders).not.toHaveBeenCalled();
  answers[1].error(new Error('lost'));
  await settled();
  await tap();
  expect(getOrders).toHaveBeenCalledTimes(1);
  expect(send).toHaveBeenCalledTimes(3);
});

it.each([
  [['林知远'], true],
  [['Lin/Zhiyuan'], true],
  [['LIN ZHIYUAN'], true],
  [['许念'], false],
  [['林知远', '许念'], false],
  [undefined, true],
])('an order for %s is theirs: %s', (names, isTheirs) => {
  const travellers = names?.map(travellerName => ({ travellerName }));
  expect(isForPeople(travellers, [['林知远', 'LIN/ZHIYUAN']])).toBe(isTheirs);
});
