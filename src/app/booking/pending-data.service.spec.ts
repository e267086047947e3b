import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { defer, firstValueFrom, of, throwError } from 'rxjs';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { InsuranceChoice } from './insurance-choice';
import { PendingDataService } from './pending-data.service';

it.each<[string, number | undefined, string[], boolean, string | undefined]>([
  ['sends the order once the price has loaded', 20, ['林'], true, undefined],
  ['sends no order if the price fails to load', undefined, ['林'], false, undefined],
  [
    'asks no question if the price fails to load and the content has changed',
    undefined,
    [],
    false,
    '价格或内容有变化，尚未提交，请核对',
  ],
  [
    'sends no order if its content has changed meanwhile',
    20,
    [],
    false,
    '价格或内容有变化，尚未提交，请核对',
  ],
])(
  'a tap on the submit button while the price is loading %s',
  async (_name, price, people, isPlaced, text) => {
    const overlays = new FakeOverlays();
    TestBed.configureTestingModule({ providers: [provideOverlays(overlays)] });
    const known = signal<number | undefined>(undefined);
    const isLoading = signal(false);
    let order = ['林'];
    const answer = firstValueFrom(
      TestBed.inject(PendingDataService).wait({
        isKnown: () => known() !== undefined,
        isLoading,
        loadMissing: () => isLoading.set(true),
        order: () => order,
        // Undefined as for a missing fare, or a question that this order must not reach.
        goOnWithout: () => (people.length ? undefined : '是否继续'),
      }),
    );
    await vi.waitFor(() => expect(overlays.top('loading')).toBeDefined());
    TestBed.tick();
    known.set(price);
    order = people;
    isLoading.set(false);
    TestBed.tick();
    expect(await answer).toBe(isPlaced);
    expect(overlays.top('loading')).toBeUndefined();
    await vi.waitFor(() => expect(overlays.top('toast')?.options.message).toBe(text));
  },
);

it('if the insurance offer fails to load, only the user can leave insurances out, and the next tap loads it again', async () => {
  const overlays = new FakeOverlays();
  TestBed.configureTestingModule({ providers: [provideOverlays(overlays)] });
  const lost = new AppError(ErrorType.timeout, ErrorCode.timeout, '');
  const offers = [
    () => throwError(() => lost),
    () => throwError(() => lost),
    () => of({ defaultInsuranceCode: 'DELAY', insurances: [{ code: 'DELAY', price: 20 }] }),
  ];
  const choice = new InsuranceChoice();
  choice.load(defer(() => offers.shift()!()));
  const pendingData = TestBed.inject(PendingDataService);
  const tap = () => firstValueFrom(pendingData.waitForInsurances(choice, choice.requestLines));
  const first = tap();
  await vi.waitFor(() => (TestBed.tick(), expect(overlays.top('alert')).toBeDefined()));
  await overlays.top('alert')!.tap('取消');
  expect(await first).toBe(false);
  // This tap loads the insurances, and one of them is chosen by default. So the total is no longer the one
  // that the user has seen: a toast must appear, and no order may be sent.
  const second = tap();
  await vi.waitFor(() => (TestBed.tick(), expect(overlays.top('toast')).toBeDefined()));
  expect(await second).toBe(false);
  expect(await tap()).toBe(true);
  expect(choice.chosen()).toHaveLength(1);
});
