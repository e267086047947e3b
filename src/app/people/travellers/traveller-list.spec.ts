/*
 * Runs `injectTravellerList` on the real services with a fake `ApiHttpClient`, and compares the
 * rows of two pages.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import type { Logger } from '@app/core/logging/logger';
import type { TravellerSearch } from '../records';
import { injectTravellerList } from './traveller-list';

it('loads all pages if the gateway leaves out their numbers, and takes travellers without a nationality for Chinese', () => {
  // The ids contain the requested page number, so the rows reveal which pages were asked for. The
  // answer itself carries `totalPage` but no page number.
  const post = (_path: string, { pageNumber }: TravellerSearch) =>
    of({ content: [{ id: `a${pageNumber}` }, { id: `b${pageNumber}`, nationality: 'US' }], totalPage: 2 });
  TestBed.configureTestingModule({ providers: [{ provide: ApiHttpClient, useValue: { post } }] });
  // `injectTravellerList` calls `inject`, which throws outside an injection context.
  const list = TestBed.runInInjectionContext(() => injectTravellerList({} as Logger));
  // One call must bring the rows of both pages, in page order. The fake answers synchronously, so
  // no waiting is needed.
  list.search();
  expect(list.rows().map(({ id, nationality }) => `${id} ${nationality}`)).toEqual([
    'a1 CN',
    'b1 US',
    'a2 CN',
    'b2 US',
  ]);
});
