/*
 * Renders the page with stubbed services and compares the text of its rows. The stubs answer at
 * once through `of`, and the dictionary gives back the code it was asked for, so a row shows the
 * raw code.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { PageDataService } from '@app/core/session/page-data.service';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import type { FlightOrderPassenger } from '../../shared/order-records';
import { OrderDetailVariant } from '../order-detail/order-detail-variant';
import { FlightPassengerDetailsPage } from './passenger-details.page';

it('shows the violations of a passenger who needs no authorisation, and the expiry date as received', async () => {
  // 'None' is a non-empty string, so `overrunInfo` in the page still passes the violations on and
  // the warning is shown.
  const overrunInfo = { authorizeStatus: 'None', lowPriceOverrun: true, lowPriceWarningMsg: '未选最低价' };
  const passenger = { expiredDate: '长期', flightOrderTicketBos: [{ overrunInfo }] };
  const getDictValueAsync = (_type: string, code: string) => of({ nameCn: code });
  TestBed.configureTestingModule({
    providers: [
      { provide: PageDataService, useValue: { get: () => of(passenger as Partial<FlightOrderPassenger>) } },
      { provide: OrderDetailVariant, useValue: { isGov: false } },
      { provide: DictionaryService, useValue: { getDictValueAsync } },
    ],
  });
  const fixture = TestBed.createComponent(FlightPassengerDetailsPage);
  await fixture.whenStable();
  const rows = [...(fixture.nativeElement as HTMLElement).querySelectorAll('app-order-row')];
  // Whitespace from the template is removed, so label and value join into one string such as
  // 授权状态None.
  const texts = rows.map(row => row.textContent?.replace(/\s/g, ''));
  expect(texts).toEqual(expect.arrayContaining(['证件有效期长期', '授权状态None', '违背标准未选最低价']));
});
