/*
 * Checks how the account service turns raw gateway answers into the current account, the sorted
 * travellers and the reason why an order can't be placed. `serviceWith` stubs the three HTTP
 * services with fixed answers, so each test sets only the answer it needs and reads the first
 * value that the service emits.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { IdentityVerificationInSelfBuyHttpService } from './identity-verification-in-self-buy-http.service';
import type { SelfBuyPassenger, SelfBuyVerifyAnswer } from './rail-account-records';
import { Train12306AccountService } from './train-12306-account.service';
import { TrainAccount12306HttpService } from './train-account-12306-http.service';
import { TravelerOperationHttpService } from './traveler-operation-http.service';

function serviceWith(answers: { accounts?: object | null; travelers?: object; selfBuy?: object }) {
  TestBed.configureTestingModule({
    providers: [
      { provide: TrainAccount12306HttpService, useValue: { getAccounts: () => of(answers.accounts) } },
      { provide: TravelerOperationHttpService, useValue: { queryTraveler: () => of(answers.travelers) } },
      {
        provide: IdentityVerificationInSelfBuyHttpService,
        useValue: { verifyBeforeSelfBuy: () => of(answers.selfBuy) },
      },
    ],
  });
  return TestBed.inject(Train12306AccountService);
}

// The last two columns are the ids of the current account and of the one offered for the next
// login. An expired login still yields `b` for the second, so the login form can be filled in. The
// id `x` isn't in the list, so both are undefined.
it.each([
  ['the one used last', { lastLoginValid: true, lastLoginAccountId: 'b' }, 'b', 'b'],
  ['none if its login has expired', { lastLoginValid: false, lastLoginAccountId: 'b' }, undefined, 'b'],
  ['none if it was deleted', { lastLoginValid: true, lastLoginAccountId: 'x' }, undefined, undefined],
])('the current 12306 account is %s', async (_name, last, current, preset) => {
  const service = serviceWith({ accounts: { accounts: [{ id: 'a' }, { id: 'b' }], ...last } });
  expect((await firstValueFrom(service.getTrainCurrentAccountInfo()))?.id).toBe(current);
  expect((await firstValueFrom(service.getTrainAccountsAndCurrentAccount())).lastLoginAccount?.id).toBe(
    preset,
  );
});

it('a user without a linked 12306 account has no current one and no list', async () => {
  const service = serviceWith({ accounts: null });
  expect(await firstValueFrom(service.getTrainCurrentAccountInfo())).toBeUndefined();
  expect((await firstValueFrom(service.getTrainAccountsAndCurrentAccount())).accounts).toBeUndefined();
});

// The travellers are named 0, 1 and 2, and only 1 is unverified. The expected `102` also shows
// that 0 and 2 keep their order.
it('lists unverified travellers first', async () => {
  const travelers = [true, false, true].map((identityVerifySuccess, index) => ({
    passengerName: `${index}`,
    identityVerifySuccess,
  }));
  const service = serviceWith({ travelers: { travelers } });
  const listed = await firstValueFrom(
    service.getTrainAccountTravelers({ identity: '1', queryType: 'NORMAL' }),
  );
  expect(listed.map(({ passengerName }) => passengerName).join('')).toBe('102');
});

const blocked = { passengerName: '甲', docNo: '1', message: '未核验' };
const waiting = { passengerName: '乙', docNo: '2', needSendCaptcha: true, captcha: '666' };
const good = { passengerName: '丙', docNo: '3', matchOperationSuccess: true };
// Rows are in order of precedence: a full account hides the passenger errors, and `blocked` hides
// the text message that `waiting` still has to send. A passenger listed twice is reported twice.
// With an empty `captcha` there is nothing to send, so `waiting` becomes an error, here with an
// empty message.
it.each<[string, Partial<SelfBuyVerifyAnswer>, string | undefined, string | undefined]>([
  [
    'a full 12306 account, whatever else the response holds',
    { deleteTravelerNeeded: true, passengers: [blocked] },
    'LIMIT',
    undefined,
  ],
  [
    'the passengers who are not verified',
    { passengers: [blocked, waiting, blocked] },
    'ERROR',
    '甲（1）：未核验\n；甲（1）：未核验\n',
  ],
  [
    'an error if the verification code for a text message is missing',
    { passengers: [{ ...waiting, captcha: '' }] },
    'ERROR',
    '乙（2）：\n',
  ],
  [
    'that a passenger has to send a text message',
    { passengers: [good, waiting] as SelfBuyPassenger[] },
    'UNVERIFIED',
    '',
  ],
  ['no reason if the response names none', { passengers: [good] }, undefined, ''],
])('the verification before an order reports %s', async (_name, selfBuy, verifyFaildType, verifyFaildMsg) => {
  const service = serviceWith({ selfBuy: { success: false, ...selfBuy } });
  // The passengers can be empty because the stub ignores the request, and the expected texts come
  // from the passengers in the response.
  const result = await firstValueFrom(
    service.placeOrderBeforeVerifyInSelfBuy({ loginUsername: '138', passengers: [] }),
  );
  // `success` stays false even in the row without a reason, so callers can't rely on
  // `verifyFaildType` being set after a failure.
  expect([result.success, result.verifyFaildType, result.verifyFaildMsg]).toEqual([
    false,
    verifyFaildType,
    verifyFaildMsg,
  ]);
});
