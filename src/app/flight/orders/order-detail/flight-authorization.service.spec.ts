/*
 * Checks the text about a pending authorisation in two stages: first from the order alone, then
 * with the approver's name from the authorisation sheets. A fake HTTP service supplies the sheets,
 * so each case controls what the gateway answers.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom, of, throwError } from 'rxjs';
import { AuthorizeHttpService } from '@app/approval/authorize-http.service';
import type { AuthorizeSheet } from '@app/approval/records';
import type { FlightOrderDetail } from '../../shared/order-records';
import { FlightAuthorizationService, authorizationOf } from './flight-authorization.service';

/**
 * The waiting ticket is the last one, after a passenger without tickets and a ticket without
 * `overrunInfo`. The search therefore has to get past incomplete records.
 */
const orderIn = (status: string, authorizeStatus = 'WaitAuthorize') =>
  ({
    id: '261',
    status,
    passengers: [{}, { flightOrderTicketBos: [{}, { overrunInfo: { authorizeStatus } }] }],
  }) as FlightOrderDetail;
/**
 * The first history entry has no status, so the names must come from the entry that is still
 * waiting.
 */
const sheetOf = (orderId: unknown, ...names: string[]) =>
  ({
    orderId,
    status: 'WaitAuthorize',
    authorizeHis: [
      { status: null },
      { status: 'WaitAuthorize', toAuditEmployees: names.map(name => ({ name })) },
    ],
  }) as AuthorizeSheet;

// Only a booked order with a waiting ticket gives a text. The last two orders have a waiting
// ticket too, but their status rules it out.
it.each([
  [orderIn('WaitTicket'), '待授权'],
  [orderIn('WaitTicket', 'Passed'), ''],
  [orderIn('Submited'), ''],
  [orderIn('Cancelled'), ''],
])('the order %j shows the authorisation "%s"', (order, text) => {
  expect(authorizationOf(order)).toBe(text);
});

// The matching sheet has the number 261 as its order id, while the order has the text "261", so
// the ids must match across types.
it.each<[string, string, Observable<{ content?: AuthorizeSheet[] }>]>([
  [
    'the sheet of the order',
    '待 周予安 授权',
    of({ content: [sheetOf('7', '沈若溪'), sheetOf(261, '周予安')] }),
  ],
  ['only sheets of other orders', '', of({ content: [sheetOf('7', '沈若溪')] })],
  ['no sheets', '', of({})],
  ['an error', '', throwError(() => new Error('offline'))],
])('if the gateway returns %s, the order shows "%s"', async (_, text, answer$) => {
  const http = { getAuthorizeSheetPageList: () => answer$ };
  TestBed.configureTestingModule({ providers: [{ provide: AuthorizeHttpService, useValue: http }] });
  const found$ = TestBed.inject(FlightAuthorizationService).find(orderIn('WaitTicket'));
  // After an error, `find` completes without a value. `firstValueFrom` would then reject, so the
  // default value stands in for "nothing emitted".
  expect(await firstValueFrom(found$, { defaultValue: '' })).toBe(text);
});
