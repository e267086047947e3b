/*
 * Tests the rounding of the remaining time, then `InvitationComponent` through its rendered
 * buttons. `open` creates the modal with two pending invitations and fake services, and each test
 * replaces only the responses it is about. The outcomes checked are the stamp on an invitation,
 * the call that closes the modal and the identity switched to after the last answer.
 */
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { EMPTY, NEVER, Observable, Subject, of, throwError } from 'rxjs';
import { ignoreEarlyTaps } from '@app/core/feedback/early-taps';
import { AppError, ErrorCode, ErrorType } from '@app/core/http/app-error';
import { AuthService } from '@app/core/session/auth.service';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { FakeOverlays, provideOverlays } from '@testing/overlays';
import { RoleService } from '../role.service';
import { InvitationComponent } from './invitation.component';
import { InvitationHttpService } from './invitation-http.service';
import { restTimeOf } from './rest-time';

const hour = 3_600_000;

// Hours are rounded down before they are split: 50 gives 2 days and 50 % 24 = 2 hours, and half an
// hour gives 0. An invitation that expired 3 hours ago is raised from -3 to 0.
it.each([
  [50, { day: 2, hour: 2 }],
  [48, { day: 2, hour: 0 }],
  [23, { day: 0, hour: 23 }],
  [0.5, { day: 0, hour: 0 }],
  [-3, { day: 0, hour: 0 }],
])('an invitation that expires in %s hours shows %o as the time left', (hours, expected) => {
  // A text on purpose, while the expiry is a number: the timestamps may come in either form.
  const currentTimestamp = '1700000000000';
  expect(restTimeOf({ currentTimestamp, codeExpireTimestamp: 1700000000000 + hours * hour })).toEqual(
    expected,
  );
});

/**
 * The employee id equals the code, so a switch to identity `a` shows that invitation `a` was the
 * accepted one.
 */
const invitation = (code: string) => ({
  invitationCode: code,
  status: 'Pending' as const,
  codeExpireTimestamp: hour,
  currentTimestamp: 0,
  inviteeEmployeeInfoDto: { employeeId: code, name: '唐若宁' },
});

/**
 * Without `user`, `loginUserInfo` never emits, as for an account that had no identity. Both
 * answers succeed unless the options replace them.
 */
async function open(options: {
  user?: string;
  roles?: string[];
  acceptInvitations?: () => Observable<unknown>;
  fetchInvitation?: () => Observable<unknown>;
}) {
  const dismiss = vi.fn();
  const chooseEmployeeRole = vi.fn((_: string) => EMPTY);
  const roles = (options.roles ?? []).map(employeeId => ({ employeeId }));
  const http = {
    acceptInvitations: () => of(null),
    refuseInvitations: () => of(null),
    fetchInvitation: () => of(invitation('a')),
    ...options,
  };
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      { provide: IonModalToken, useValue: { dismiss } },
      { provide: InvitationHttpService, useValue: http },
      { provide: RoleService, useValue: { queryAllRoles: () => of(roles), chooseEmployeeRole } },
      { provide: AuthService, useValue: { loginUserInfo: options.user ? of({ id: options.user }) : NEVER } },
      { provide: DictionaryService, useValue: { getDictValueAsync: () => of(undefined) } },
    ],
  });
  const fixture = TestBed.createComponent(InvitationComponent);
  fixture.componentRef.setInput('invitations', ['a', 'b'].map(invitation));
  fixture.componentRef.setInput('fromTab', false);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  // Finds a button by its ARIA label or else its text, which must match exactly after trimming; an
  // unknown name makes the test throw. Waiting on both sides lets the list render before the
  // search and the response render after the click.
  const tap = async (name: string) => {
    await fixture.whenStable();
    const buttons = [...page.querySelectorAll<HTMLElement>('button, ion-button')];
    buttons.find(button => (button.ariaLabel ?? button.textContent!).trim() === name)!.click();
    await fixture.whenStable();
  };
  return { fixture, page, tap, dismiss, chooseEmployeeRole };
}

// In the first row, `gone` is not among the roles, so the accepted `a` is chosen although `x`
// comes first in the list. In the second, `x` still exists and nothing is switched. In the third,
// no user is emitted, so the combined query never yields a value.
it.each([
  [{ user: 'gone', roles: ['x', 'a'] }, '这不是我的机构', 'a'],
  [{ user: 'x', roles: ['x', 'a'] }, '确认加入', undefined],
  [{ roles: ['x'] }, '确认加入', undefined],
])(
  'state %o: accepting the first invitation and tapping "%s" on the second switches to identity %s',
  async (state, second, next) => {
    const { tap, chooseEmployeeRole } = await open(state);
    await tap('确认加入');
    await tap('我的邀请2');
    // The second invitation is still pending here, and the switch has to wait for the last answer.
    expect(chooseEmployeeRole).not.toHaveBeenCalled();
    await tap(second);
    expect(chooseEmployeeRole.mock.calls).toEqual(next ? [[next]] : []);
  },
);

it('a tap that was meant for the page below accepts no invitation, a later one does', async () => {
  // The function returned here runs when the test ends, so the filter doesn't affect other tests.
  onTestFinished(ignoreEarlyTaps());
  const now = vi.spyOn(performance, 'now').mockReturnValue(10_000);
  const acceptInvitations = vi.fn(() => of(null));
  const { page } = await open({ acceptInvitations });
  const accept = page.querySelector('footer ion-button')!;
  // The modal appears at 10,000 on the mocked clock and takes no taps for 1200 ms. The tap at
  // 11,100 comes after 1100 ms and is dropped; the one at 11,300 comes after 1300 ms and sends the
  // request.
  for (const [time, requests] of [
    [11_100, 0],
    [11_300, 1],
  ]) {
    now.mockReturnValue(time);
    accept.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
    expect(acceptInvitations).toHaveBeenCalledTimes(requests);
  }
  now.mockRestore();
});

it('a late response marks the invitation that it was sent for, not the one shown now', async () => {
  // Keeps the request open, so that the user can move to the second invitation before the response
  // arrives.
  const answer = new Subject<null>();
  const { page, tap } = await open({ acceptInvitations: () => answer });
  await tap('确认加入');
  await tap('我的邀请2');
  answer.next(null);
  answer.complete();
  await tap('我的邀请2');
  expect(page.querySelector('.stamp')).toBeNull();
  await tap('我的邀请1');
  expect(page.querySelector<HTMLImageElement>('.stamp')!.alt).toBe('已接受');
});

it('shows only the last characters of document numbers, since the mobile number may belong to somebody else', async () => {
  const { page, fixture } = await open({});
  const documents = [{ docType: 'IdCard', docNo: '440106199105183824' }];
  const invitee = { ...invitation('a').inviteeEmployeeInfoDto, documents };
  // New input resets the modal's own list, which is derived from it, so the document appears
  // without opening the modal again.
  fixture.componentRef.setInput('invitations', [{ ...invitation('a'), inviteeEmployeeInfoDto: invitee }]);
  await fixture.whenStable();
  expect(page.textContent).toContain('****3824');
  expect(page.textContent).not.toContain('440106');
});

it('the window closes a second after the last invitation is answered', async () => {
  const { tap, dismiss } = await open({});
  await tap('确认加入');
  await tap('我的邀请2');
  // The closing timer starts with the last answer, so the clock has to be faked before that tap.
  // After 900 ms the modal is still open; 200 more pass the limit of 1000.
  vi.useFakeTimers();
  const last = tap('这不是我的机构');
  await vi.advanceTimersByTimeAsync(900);
  await last;
  expect(dismiss).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(200);
  vi.useRealTimers();
  expect(dismiss).toHaveBeenCalledExactlyOnceWith(true);
});

it('an invitation is shown as accepted if the response got lost but the gateway had accepted it', async () => {
  const { page, tap, chooseEmployeeRole } = await open({
    roles: ['a'],
    user: 'gone',
    // The failed request makes the component load the invitation again. The status `Accepted`
    // equals the wanted one, so it is handled like a normal success.
    acceptInvitations: () => throwError(() => new AppError(ErrorType.http, ErrorCode.unknown, '网络异常')),
    fetchInvitation: () => of({ ...invitation('a'), status: 'Accepted' }),
  });
  await tap('确认加入');
  expect(page.querySelector<HTMLImageElement>('.stamp')!.alt).toBe('已接受');
  await tap('我的邀请2');
  await tap('这不是我的机构');
  expect(chooseEmployeeRole).toHaveBeenCalledExactlyOnceWith('a');
});
