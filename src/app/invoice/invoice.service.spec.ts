/*
 * Runs one deletion against a list that stubbed HTTP calls have loaded, and checks which titles
 * the service still emits.
 */
import { TestBed } from '@angular/core/testing';
import { NEVER, of } from 'rxjs';
import { StorageService } from '@app/core/session/storage.service';
import { CustomerInvoiceHttpService } from './customer-invoice-http.service';
import { InvoiceService } from './invoice.service';

// An empty string or null counts as an empty answer, so the deleted title goes; `false` is an
// answer with content, so both titles stay.
it.each([
  ['', ['kept']],
  [null, ['kept']],
  [false, ['kept', 'deleted']],
])('after the response %j to a deletion the titles are %j', (answer, expected) => {
  const content = ['kept', 'deleted'].map(id => ({ id }));
  const http = { search: () => of({ content }), remove: () => of(answer) };
  TestBed.configureTestingModule({
    providers: [
      { provide: StorageService, useValue: { sessionChange$: NEVER } },
      { provide: CustomerInvoiceHttpService, useValue: http },
    ],
  });
  const service = TestBed.inject(InvoiceService);
  let ids: unknown[] = [];
  // Subscribed before the load: the initial undefined list is filtered out, so `ids` first changes
  // when `getAll` delivers.
  service.getAllInvoice().subscribe(titles => (ids = titles.map(({ id }) => id)));
  service.getAll().subscribe();
  service.delete('deleted').subscribe();
  expect(ids).toEqual(expected);
});
