/*
 * Plays a tap on the order button while the price is still loading. Signals stand in for the form,
 * and each row sets what has changed by the time loading ends: the price, the order or neither.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { FakeOverlays, provideOverlays } from '../../testing/overlays';
import { LateAnswersService } from './late-answers.service';

it.each<[string, number | undefined, string[], boolean, string | undefined]>([
  ['places it once all is known', 20, ['林'], true, undefined],
  ['leaves it when the answer is lost', undefined, ['林'], false, undefined],
  ['never places another order than the one in view', 20, [], false, '订单内容有更新，请核对后再提交'],
])('a tap that comes too early for its order %s', async (_name, price, people, isPlaced, text) => {
  const overlays = new FakeOverlays();
  TestBed.configureTestingModule({ providers: [provideOverlays(overlays)] });
  const known = signal<number | undefined>(undefined);
  const isLoading = signal(false);
  let order = ['林'];
  const answer = firstValueFrom(
    TestBed.inject(LateAnswersService).wait({
      isKnown: () => known() !== undefined,
      isLoading,
      // wait calls ask before it watches isLoading; if this stayed false, the wait would end at
      // once.
      ask: () => isLoading.set(true),
      order: () => order,
    }),
  );
  await vi.waitFor(() => expect(overlays.top('loading')).toBeDefined());
  TestBed.tick();
  // Price and order must be in place before isLoading turns false, because the next tick runs the
  // effect that compares them. In the last row ["林"] has become [], so the answer is false and the
  // toast appears.
  known.set(price);
  order = people;
  isLoading.set(false);
  TestBed.tick();
  expect(await answer).toBe(isPlaced);
  expect(overlays.top('loading')).toBeUndefined();
  await vi.waitFor(() => expect(overlays.top('toast')?.options.message).toBe(text));
});
