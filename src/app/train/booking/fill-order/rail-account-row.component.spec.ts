/*
 * Takes the account row through two loads and a switch to manual booking, and checks both the
 * rendered text and the `account` signal that the page reads on submit.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { RailLoginModalService } from '../../rail-account/rail-login-modal.service';
import { Train12306AccountService } from '../../rail-account/train-12306-account.service';
import { TrainTurnManualService } from '../../rail-account/train-turn-manual.service';
import { TrainPlaceOrderService } from '../placing/train-place-order.service';
import { RailAccountRowComponent } from './rail-account-row.component';

it('a 12306 account whose login has expired is not shown and not used for the order', async () => {
  const reloadRailAccount$ = new Subject<void>();
  // Each load takes the next entry through `shift()`: first the account, then undefined, which the
  // row treats as logged out.
  const accounts = [{ id: '1', loginUsername: '138' }, undefined];
  TestBed.configureTestingModule({
    providers: [
      { provide: TrainPlaceOrderService, useValue: { reloadRailAccount$ } },
      { provide: RailLoginModalService, useValue: {} },
      {
        provide: Train12306AccountService,
        useValue: { getTrainCurrentAccountInfo: () => of(accounts.shift()) },
      },
    ],
  });
  const fixture = TestBed.createComponent(RailAccountRowComponent);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toContain('138');
  // Starts the second load. The row clears the old account before it asks for the new one.
  reloadRailAccount$.next();
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toContain('登录已失效');
  expect(fixture.componentInstance.account()).toBeUndefined();

  // The user asks customer service to buy the tickets, which needs no 12306 account.
  TestBed.inject(TrainTurnManualService).updateTurnToManualBooking(true);
  await fixture.whenStable();
  // The button still offers a login, because `isLoggedOut` stays true; only the note beside it
  // changes.
  expect(fixture.nativeElement.textContent).toMatch(/由澄岚代订，无需登录\s*登录12306账号/);
});
