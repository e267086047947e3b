/*
 * Checks how the user's kind of organisation and the gateway's list together determine the service
 * number, with both sources replaced by stubs.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { AuthService } from '../session/auth.service';
import { CommonHttpService } from './common-http.service';
import { CommonInfoService } from './common-info.service';
import { builtInServiceNumber } from './service-number';

/**
 * `user$` is a plain `Subject` and replays nothing, so the subscription has to exist before
 * `enter` sends a user. The stubbed request answers synchronously, so the numbers, or their
 * failure, are there before the first user.
 */
function numbersFor(request: unknown) {
  const user$ = new Subject<unknown>();
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { loginUserInfo: user$ } },
      { provide: CommonHttpService, useValue: { getCommonInfoAllCorpType: () => request } },
    ],
  });
  const seen: string[] = [];
  TestBed.inject(CommonInfoService)
    .getServiceNumber()
    .subscribe(number => seen.push(number));
  return { seen, enter: (corpType: string) => user$.next({ corpConfig: { corpType } }) };
}

it('the service number follows the kind of organisation, and the built-in one is the fallback', () => {
  const numbers = [
    { corpType: 'Corporation', serviceNumber: '1' },
    { corpType: 'SK', serviceNumber: '' },
  ];
  const { seen, enter } = numbersFor(of({ numbers }));
  // "SK" has an entry with an empty number and "Government" has no entry; both fall back. The last
  // "Corporation" shows that a fallback does not stick.
  ['Corporation', 'SK', 'Government', 'Corporation'].forEach(enter);
  expect(seen).toEqual(['1', builtInServiceNumber, builtInServiceNumber, '1']);
});

it('without a response from the gateway, the built-in service number is used', () => {
  const { seen, enter } = numbersFor(throwError(() => new Error('offline')));
  enter('Corporation');
  expect(seen).toEqual([builtInServiceNumber]);
});
