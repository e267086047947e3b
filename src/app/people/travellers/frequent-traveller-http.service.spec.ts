/*
 * Runs the real `FrequentTravellerHttpService` on a fake `ApiHttpClient` and compares the
 * nationalities that `search` and `get` emit.
 */
import { TestBed } from '@angular/core/testing';
import { forkJoin, of } from 'rxjs';
import { ApiHttpClient } from '@app/core/http/api-http-client';
import { FrequentTravellerHttpService } from './frequent-traveller-http.service';

it('a traveller without a nationality is Chinese', () => {
  const stored = [{ id: 'a' }, { id: 'b', nationality: '' }, { id: 'c', nationality: 'US' }];
  // A path that ends in `search` gets a page of all three records, and other paths get record `a`.
  const post = (path: string) => of(path.endsWith('search') ? { content: stored } : stored[0]);
  TestBed.configureTestingModule({ providers: [{ provide: ApiHttpClient, useValue: { post } }] });
  const http = TestBed.inject(FrequentTravellerHttpService);
  const found: unknown[] = [];
  // `of` emits and completes synchronously, so `forkJoin` has filled `found` before the
  // expectation runs. The first three entries come from the page, the fourth from `get`.
  forkJoin([http.search({ pageNumber: 1, pageSize: 15 }), http.get('a')]).subscribe(([page, traveller]) =>
    found.push(...page.content!.map(({ nationality }) => nationality), traveller.nationality),
  );
  expect(found).toEqual(['CN', 'CN', 'US', 'CN']);
});
