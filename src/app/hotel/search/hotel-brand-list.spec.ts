/*
 * Runs the brand list service against a stubbed storage and a stubbed HTTP service whose answers
 * the tests send by hand. Each request adds a subject to `answers`, so a test decides when a
 * response arrives and can count the requests.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { StorageService } from '@app/core/session/storage.service';
import type { HotelBrand } from '../records';
import { HotelBrandHttpService } from './hotel-brand-http.service';
import { HotelBrandListService } from './hotel-brand-list.service';

async function setUp(stored?: HotelBrand[]) {
  const answers: Subject<HotelBrand[]>[] = [];
  const getAllBrand = () => {
    const answer = new Subject<HotelBrand[]>();
    answers.push(answer);
    return answer;
  };
  const storage = { getValue: () => Promise.resolve(stored), saveValue: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: StorageService, useValue: storage },
      { provide: HotelBrandHttpService, useValue: { getAllBrand } },
    ],
  });
  const service = TestBed.inject(HotelBrandListService);
  const emitted: string[][] = [];
  // Every call adds another subscriber that writes to the same `emitted`, so one update may be
  // recorded several times.
  const listen = () => service.getAllBrand().subscribe(list => emitted.push(list.map(({ name }) => name)));
  listen();
  // Gives `loadCache` the microtasks it needs to read the storage, so the first request is already
  // in `answers` when the test goes on.
  await Promise.resolve().then();
  return { answers, emitted, listen, storage };
}

it('shows the stored brands until the new ones arrive', async () => {
  const { answers, emitted } = await setUp([{ name: '澜庭' }]);
  answers[0].next([{ name: '云栖' }]);
  expect(emitted).toEqual([['澜庭'], ['云栖']]);
});

it('repeats the request while there are no brands', async () => {
  const { answers, emitted, listen } = await setUp();
  answers[0].error(new Error('offline'));
  listen();
  listen();
  // The error left an empty list. The first `listen` set it to null and sent the second request;
  // the next one found null and sent none.
  expect(answers).toHaveLength(2);
  answers[1].next([{ name: '云栖' }]);
  expect(emitted.at(-1)).toEqual(['云栖']);
});
