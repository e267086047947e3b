/*
 * Checks what `PendingDataService.wait()` answers when the user submits an order while its data is
 * still loading. Each test starts the wait, lets the loading overlay appear, then ends the loading
 * and looks at the answer and the overlays. The loading state is a signal that an effect watches,
 * so `TestBed.tick()` must run after a change before the wait can go on.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Subject, firstValueFrom, of, switchMap, throwError } from 'rxjs';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { InsuranceChoice } from './insurance-choice';
import { PendingDataService } from './pending-data.service';

const delay = { code: 'DELAY', price: 20 };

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
        // Stands for a new request. If it didn't set the signal, the wait would end at the first
        // run of the effect.
        loadMissing: () => isLoading.set(true),
        order: () => order,
        // Undefined as for a missing fare, or a question that this order must not reach.
        goOnWithout: () => (people.length ? undefined : '是否继续'),
      }),
    );
    await vi.waitFor(() => expect(overlays.top('loading')).toBeDefined());
    TestBed.tick();
    // Price, order and loading state all change before the next tick, so the service sees the
    // final values. With no people left, the order goes from ["林"] to [], which counts as a change
    // even if the price is missing.
    known.set(price);
    order = people;
    isLoading.set(false);
    TestBed.tick();
    expect(await answer).toBe(isPlaced);
    expect(overlays.top('loading')).toBeUndefined();
    await vi.waitFor(() => expect(overlays.top('toast')?.options.message).toBe(text));
  },
);

it.each([
  ['a default insurance has loaded', of({ defaultInsuranceCode: 'DELAY', insurances: [delay] }), false],
  ['the insurances have failed to load', throwError(() => new Error()), true],
])('after the wait for insurances, %s: the order is sent: %s', async (_name, offer$, isSent) => {
  const overlays = new FakeOverlays();
  TestBed.configureTestingModule({ providers: [provideOverlays(overlays)] });
  const response = new Subject<void>();
  const choice = new InsuranceChoice<typeof delay>();
  choice.load(response.pipe(switchMap(() => offer$)));
  const answer = firstValueFrom(
    TestBed.inject(PendingDataService).wait({
      // Also true after a failed load, so the service goes on without a question and only compares
      // the order lines. The default insurance adds a line, a failure doesn't.
      isKnown: () => !choice.isLoading(),
      isLoading: choice.isLoading,
      order: choice.requestLines,
    }),
  );
  await vi.waitFor(() => expect(overlays.top('loading')).toBeDefined());
  response.next();
  // The stream from `switchMap` completes only after its source has completed, too.
  response.complete();
  TestBed.tick();
  expect(await answer).toBe(isSent);
  // The user must see the new price first. Without insurances, no question is asked.
  await vi.waitFor(() => expect(overlays.created.some(({ kind }) => kind === 'toast')).toBe(!isSent));
  expect(overlays.top('alert')).toBeUndefined();
});
