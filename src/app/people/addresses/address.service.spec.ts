/*
 * Tests `AddressService` against a fake gateway whose address book and responses each test can
 * replace midway. The cases cover what is hard to see in the service: finding the address just
 * created when the gateway returns no id, dropping responses that arrive too late, and not
 * creating an address twice after a lost response. Most fakes answer synchronously, so results can
 * be checked right after a call; a `Subject` stands in where a response has to be late.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, of } from 'rxjs';
import { StorageService } from '@app/core/session/storage.service';
import { AddressService } from './address.service';
import { CustomerAddressHttpService } from './customer-address-http.service';
import type { DeliveryAddress } from '../records';

const entry = (id: string | null, address: string, defaulted = false): DeliveryAddress => ({
  id,
  consignee: '程远',
  mobile: '13951880000',
  province: '浙江省',
  city: '杭州市',
  area: '西湖区',
  address,
  defaulted,
});

/**
 * `answer` is what the gateway returns to a create. `selected` collects the ids that the service
 * announces, with undefined for a selection without an address.
 */
function setUp(book: DeliveryAddress[], answer: unknown = '') {
  const sessionChange$ = new Subject<string>();
  // `book` is read at the time of each search, so assigning a new one changes what the next load
  // returns.
  const gateway = { book, search: (): Observable<unknown> => of({ content: gateway.book }) };
  const update = vi.fn(() => of(''));
  const create = vi.fn(() => of(answer));
  // Calls `gateway.search` through an arrow function, so that a test can replace it after the
  // service was created.
  const http = { search: () => gateway.search(), create, update, remove: () => of('') };
  TestBed.configureTestingModule({
    providers: [
      { provide: StorageService, useValue: { sessionChange$ } },
      { provide: CustomerAddressHttpService, useValue: http },
    ],
  });
  const service = TestBed.inject(AddressService);
  const selected: unknown[] = [];
  service.watchSelect().subscribe(address => selected.push(address?.id));
  return { service, gateway, selected, sessionChange$, create, update };
}

const old = entry('old', '文三路 1 号');
/**
 * `twin` and `created` have the same texts and differ just in their ids. Texts alone therefore
 * can't tell the new address from the old one.
 */
const twin = entry('twin', '文三路 9 号');
const created = entry('new', '文三路 9 号');
const foreign = entry('foreign', '世纪大道 1 号');

// With a known book, `old` and `twin` are old ids, so `new` stands out even if the gateway changed
// its texts. In the second case `foreign` is unknown too, and the texts decide. In the third no
// ids were seen before, so again just the texts are left. The fourth checks that a missing
// district doesn't break the comparison.
it.each<[string, boolean, DeliveryAddress[], string]>([
  ['is the first in the list', true, [created, old, twin], 'new'],
  ['follows another new address in the list', true, [old, created, foreign, twin], 'new'],
  ['can be recognised only by its texts', false, [created, old], 'new'],
  ['comes after one without a district', false, [{ ...old, area: undefined! }, created, foreign], 'new'],
  ['was changed by the gateway', true, [{ ...created, area: '西湖' }, twin, old], 'new'],
])('selects the created address when the address %s', (_, isBookKnown, after, expected) => {
  const { service, gateway, selected } = setUp([old, twin]);
  // Loading the book is what teaches the service the old ids. `create` then takes a copy of them.
  if (isBookKnown) service.queryAll();
  // `create` is deferred: without a subscription it would neither send anything nor remember the
  // address.
  service.create(entry(null, '文三路 9 号')).subscribe();
  gateway.book = after;
  // The address list may load before `editAddressComplete` is called, and already contain the created
  // address. `editAddressComplete` must still select that address.
  service.queryAll();
  service.editAddressComplete(null);
  expect(selected).toEqual([expected]);
});

// The gateway answers with an empty text or null when it has saved the address, and with `false`
// when it hasn't.
it.each([
  ['', true],
  [false, false],
  [null, true],
])('a create that returns %j counts as saved: %s', (answer, isSaved) => {
  const { service } = setUp([], answer);
  let result: unknown;
  service.create(created).subscribe(done => (result = done));
  expect(result).toBe(isSaved);
});

// The default is `home`, although `old` comes first, because `home` has the flag. The account
// change then cancels both pending loads, so `late` reaches neither the book nor `selected`. The
// new `getAll` stays silent, because the book is undefined again.
it('clears the address book for the next account and drops a late response', () => {
  const { service, gateway, sessionChange$, selected } = setUp([old, entry('home', '中山路 2 号', true)]);
  const defaults: unknown[] = [];
  service.queryAll();
  service.getDefault().subscribe(address => defaults.push(address?.id));
  const late = new Subject<unknown>();
  gateway.search = () => late;
  service.queryAll();
  service.editAddressComplete('old');
  sessionChange$.next('account');
  late.next({ content: [old] });
  service.getAll().subscribe(() => defaults.push('leaked'));
  expect(defaults).toEqual(['home']);
  expect(selected).toEqual([]);
});

// Neither address has the default flag, so the first one is offered: `old`. The deletion cancels
// the pending load and empties the book, which gives undefined. Since `getDefault` is still
// subscribed, the service loads again and offers `twin`.
it('after one address was deleted, an open page drops the old address book and gets the new one', () => {
  const { service, gateway } = setUp([old, twin]);
  const offered: unknown[] = [];
  service.getDefault().subscribe(address => offered.push(address?.id));
  service.queryAll();
  const late = new Subject<unknown>();
  gateway.search = () => late;
  service.queryAll();
  // Must be in place before the deletion, because the reload starts as soon as that request ends.
  gateway.search = () => of({ content: [twin] });
  service.delete('old').subscribe();
  late.next({ content: [old, twin] });
  expect(offered).toEqual(['old', undefined, 'twin']);
});

it('keeps the address that the user picks while the saved one is still being fetched', () => {
  const { service, gateway, selected } = setUp([old, twin]);
  const late = new Subject<unknown>();
  gateway.search = () => late;
  service.editAddressComplete('old');
  // The user's own selection ends the pending `editAddressComplete`, so its late response doesn't
  // select `old` over it.
  service.select(twin);
  late.next({ content: [old, twin] });
  expect(selected).toEqual(['twin']);
});

it('corrects an address whose create response was lost, and leaves a similar one alone', () => {
  const { service, gateway, selected, create, update } = setUp([twin]);
  service.queryAll();
  const sent = entry(null, '文三路 9 号');
  service.createUnlessSaved(sent, []).subscribe();
  const corrected = entry(null, '文三路 19 号');
  // The book still has just `twin`. It has the same texts as `sent`, but its id was known before
  // the first attempt, so it doesn't count as that attempt's result. A second create is sent.
  service.createUnlessSaved(corrected, [sent]).subscribe();
  expect([create, update].map(({ mock }) => mock.calls.length)).toEqual([2, 0]);
  // Now the first attempt turns up in the book, under the unknown id `new`. The next call updates
  // this entry with the corrected texts, and the number of creates stays at 2.
  gateway.book = [twin, created];
  service.createUnlessSaved(corrected, [sent]).subscribe();
  expect(create).toHaveBeenCalledTimes(2);
  expect(update).toHaveBeenCalledExactlyOnceWith({ ...corrected, id: 'new' });
  gateway.book = [twin, { ...corrected, id: 'new' }];
  // The service now has to look for the corrected texts, not for those first sent.
  service.editAddressComplete(null);
  expect(selected).toEqual(['new']);
});
