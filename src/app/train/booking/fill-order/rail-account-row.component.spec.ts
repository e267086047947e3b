import { TestBed } from '@angular/core/testing';
import { Subject, of } from 'rxjs';
import { RailLoginWindowService } from '../../rail-account/rail-login-window.service';
import { Train12306AccountService } from '../../rail-account/train-12306-account.service';
import { TrainPlacingService } from '../placing/train-placing.service';
import { RailAccountRowComponent } from './rail-account-row.component';

it('shows no account whose login has expired meanwhile, and hands none over', async () => {
  const accountInDoubt$ = new Subject<void>();
  const accounts = [{ id: '1', loginUsername: '138' }, undefined];
  TestBed.configureTestingModule({
    providers: [
      { provide: TrainPlacingService, useValue: { accountInDoubt$ } },
      { provide: RailLoginWindowService, useValue: {} },
      {
        provide: Train12306AccountService,
        useValue: { getTrainCurrentAccountInfo: () => of(accounts.shift()) },
      },
    ],
  });
  const fixture = TestBed.createComponent(RailAccountRowComponent);
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toContain('138');
  accountInDoubt$.next();
  await fixture.whenStable();
  expect(fixture.nativeElement.textContent).toContain('登录已失效');
  expect(fixture.componentInstance.account()).toBeUndefined();
});
