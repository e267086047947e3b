/*
 * Runs the real InvitationService between stubs and checks which invitations it returns or shows,
 * and when it forgets the stored link. `link` plays the phone's storage: the stub reads it at each
 * call and `clearNativeItem` empties it, so a removal affects later reads in the same test. Tests
 * change the service's surroundings by replacing entries of `http` or by sending values through
 * the subjects. Two helpers drive the service: `codes` asks for the list, and `showAll` takes the
 * way through the window.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { BehaviorSubject, NEVER, Observable, Subject, firstValueFrom, of, throwError } from 'rxjs';
import { InvitationHttpService } from '@app/auth/invitation/invitation-http.service';
import type { Invitation } from '@app/auth/invitation/records';
import { INVITATION_WINDOW } from '@app/auth/invitation/invitation-window';
import { AppStatusService } from '../common/app-status.service';
import { PopWindowService, missedWindow } from '../feedback/pop-window.service';
import { AppError, ErrorType } from '../http/app-error';
import { BusinessErrorHandler } from '../http/business-error-handler';
import { AuthService } from '../session/auth.service';
import { StorageService } from '../session/storage.service';
import { InvitationService } from './invitation.service';

describe('invitations', () => {
  // Shared so that tests can check with `toBe` that the service passes on this very error. For the
  // type `business` the service drops the stored link, whereas `ErrorType.http` makes it keep the
  // link.
  const refusal = new AppError(ErrorType.business, 1306, '邀请不存在');
  // Pending by default, because `showAllInvitations` filters out other states unless the
  // invitation came through the link.
  const invitation = (invitationCode: string, status = 'Pending') => ({ invitationCode, status });
  const events = new Subject<unknown>();
  // Needs a value from the start: `combineLatest` in the service emits nothing until both the
  // address and the identity are known.
  const corpType$ = new BehaviorSubject('Corporation');
  const accountChanged$ = new Subject<void>();
  const signedOut$ = new Subject<void>();
  let link: string | undefined;
  let http: Record<string, (body?: { invitationCodes: string[] }) => Observable<unknown>>;
  const clearNativeItem = vi.fn(() => {
    link = undefined;
    return of(null);
  });
  // An answer without a role counts as a window that the user has seen, so the service then
  // removes the link. The role `missedWindow` prevents that.
  const show = vi.fn(async (_options: unknown): Promise<{ role?: string }> => ({}));

  beforeEach(() => {
    // Clears the recorded calls but keeps the implementations given to `vi.fn`, on which `show`
    // and `clearNativeItem` depend.
    vi.clearAllMocks();
    vi.spyOn(BusinessErrorHandler, 'handleError').mockImplementation(() => undefined);
    link = 'a';
    // The service looks up these functions when it calls them, so a test may still replace an
    // entry after the providers are set up. The defaults overlap on purpose: "a" comes both from
    // the link and from the pending list.
    http = {
      fetchInvitation: () => of(invitation('a')),
      getInvitationCodes: () => of(['b']),
      batchFetchInvitation: body => of(body!.invitationCodes.map(code => invitation(code))),
      getPendingInvitations: () => of([invitation('a'), invitation('c')]),
    };
    // The router starts on "/tabs/mine", which is no home tab, so listening alone causes no check.
    // It is a new object for each test, so a changed `url` doesn't leak into the next one.
    TestBed.configureTestingModule({
      providers: [
        { provide: InvitationHttpService, useValue: http },
        { provide: INVITATION_WINDOW, useValue: async () => class {} },
        { provide: AuthService, useValue: { corpType$, accountChanged$, signedOut$ } },
        { provide: AppStatusService, useValue: { onResume: () => NEVER } },
        { provide: PopWindowService, useValue: { show } },
        { provide: Router, useValue: { events, url: '/tabs/mine' } },
        {
          provide: StorageService,
          useValue: { getNativeItem: () => of(link ? { token: link } : null), clearNativeItem },
        },
      ],
    });
  });

  const codes = async () =>
    (await firstValueFrom(TestBed.inject(InvitationService).getAllInvitations())).map(
      entry => entry.invitationCode,
    );

  const showAll = async () => {
    Object.assign(TestBed.inject(Router), { url: '/tabs/tmc' });
    TestBed.inject(InvitationService).showAllInvitations();
    // `showAllInvitations` returns nothing to wait for. A timer fires after the pending promise
    // steps, so by then the window has been loaded, shown and closed, and the link handled.
    await new Promise(done => setTimeout(done));
  };

  it('returns each invitation once, and removes the stored link', async () => {
    // The link gives "a", the codes give "b" and the pending list gives "a" and "c". The first
    // entry for a code wins, so the second "a" is dropped.
    expect(await codes()).toEqual(['a', 'b', 'c']);
    expect(clearNativeItem).toHaveBeenCalledExactlyOnceWith('invite_token');
  });

  it('a link with an unknown code is removed, and the other invitations are still returned', async () => {
    http['fetchInvitation'] = () => throwError(() => refusal);
    http['getInvitationCodes'] = () => of([]);
    // "a" is still there although its link was refused, because the pending list names it too.
    expect(await codes()).toEqual(['a', 'c']);
    expect(clearNativeItem).toHaveBeenCalledOnce();
    expect(vi.mocked(BusinessErrorHandler.handleError).mock.lastCall?.[0]).toBe(refusal);
  });

  it('the home tab shows an answered invitation only if its link has opened the app', async () => {
    http['fetchInvitation'] = () => of(invitation('a', 'Accepted'));
    http['getInvitationCodes'] = () => of(['a', 'b', 'd']);
    http['batchFetchInvitation'] = () =>
      of([invitation('a', 'Accepted'), invitation('b', 'Refused'), invitation('d')]);
    http['getPendingInvitations'] = () => of([]);
    // After a sign-in without an identity, an answered invitation leads to the identity that it has brought.
    expect(await codes()).toEqual(['a', 'b', 'd']);
    // `codes` has just removed the link, so it must be stored again before the home tab can find
    // it.
    link = 'a';
    await showAll();
    // "a" stays because it comes from the link. From the lists, "a" and "b" are dropped as
    // answered, which leaves "d".
    const shown = { invitations: [invitation('a', 'Accepted'), invitation('d')] };
    expect(show).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ componentProps: shown }));
  });

  it('the home tab removes the stored link when the window with its invitation has closed', async () => {
    show.mockImplementationOnce(async () => {
      // Runs while the window counts as open. If the link were already gone, this would throw,
      // `show` would reject and the check after `showAll` would fail as well.
      expect(clearNativeItem).not.toHaveBeenCalled();
      return {};
    });
    await showAll();
    expect(show).toHaveBeenCalledOnce();
    expect(clearNativeItem).toHaveBeenCalledExactlyOnceWith('invite_token');
  });

  it.each<[string, () => unknown]>([
    [
      'the user left the tab before the window opened',
      () => show.mockResolvedValueOnce({ role: missedWindow }),
    ],
    ['another list fails', () => (http['getPendingInvitations'] = () => throwError(() => refusal))],
    [
      'its request gets no response',
      () => {
        http['fetchInvitation'] = () => throwError(() => new AppError(ErrorType.http, 901, '网络异常'));
        // The default pending list contains "a". Showing that one would count as having seen the
        // link's invitation, and the link would be removed after all.
        http['getPendingInvitations'] = () => of([]);
      },
    ],
    [
      'it has replaced the link whose invitation was shown',
      () =>
        show.mockImplementationOnce(async () => {
          // The service knows the token "a" but has no entry for "later", so the new link matches
          // none of the invitations shown.
          link = 'later';
          return {};
        }),
    ],
  ])('the home tab keeps the stored link if %s', async (_name, happen) => {
    happen();
    await showAll();
    expect(clearNativeItem).not.toHaveBeenCalled();
  });

  it('a link without an invitation is removed, and the other invitations are still returned', async () => {
    http['fetchInvitation'] = () => of(null);
    // "a" now comes from the pending list instead of the link, so it follows "b".
    expect(await codes()).toEqual(['b', 'a', 'c']);
    expect(clearNativeItem).toHaveBeenCalledOnce();
  });

  it('removes the stored link if its invitation has another code', async () => {
    // The token in the link is "a" but the invitation is "A-1". The service has to remember which
    // token led to which code to recognise the link as seen.
    http['fetchInvitation'] = () => of(invitation('A-1'));
    await showAll();
    expect(clearNativeItem).toHaveBeenCalledOnce();
  });

  it('signing out removes the link whose request gets no response, but not a new one', async () => {
    http['fetchInvitation'] = () => throwError(() => new AppError(ErrorType.http, 901, '网络异常'));
    http['getPendingInvitations'] = () => of([]);
    // Requests the link and so makes the service remember its token, without which signing out
    // would leave the link alone.
    await codes();
    expect(clearNativeItem).not.toHaveBeenCalled();
    signedOut$.next();
    expect(clearNativeItem).toHaveBeenCalledOnce();
    // The first sign-out also emptied the list of remembered tokens, so this link, which was not
    // requested yet, stays.
    link = 'later';
    signedOut$.next();
    expect(clearNativeItem).toHaveBeenCalledOnce();
  });

  it('an expired code does not hide the other invitations', async () => {
    const refuse = () => throwError(() => refusal);
    http['getInvitationCodes'] = () => of(['expired', 'b']);
    http['batchFetchInvitation'] = refuse;
    // Serves both the link's request for "a" and the separate requests that follow the refused
    // batch. Of these, "expired" yields nothing and "b" its invitation.
    http['fetchInvitation'] = (body: unknown) => {
      const { invitationCode } = body as Invitation;
      return invitationCode === 'expired' ? refuse() : of(invitation(invitationCode));
    };
    expect(await codes()).toEqual(['a', 'b', 'c']);
  });

  it('a response without data for the other codes does not hide the pending invitations', async () => {
    http['batchFetchInvitation'] = () => of(null);
    await showAll();
    const shown = { invitations: [invitation('a'), invitation('c')] };
    expect(show).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ componentProps: shown }));
  });

  it('opens no window when one of the lists fails', async () => {
    http['getPendingInvitations'] = () => throwError(() => refusal);
    TestBed.inject(InvitationService).showAllInvitations();
    await Promise.resolve();
    expect(show).not.toHaveBeenCalled();
    // The window's path swallows the error, while pages that ask for the list themselves receive
    // it unchanged.
    await expect(codes()).rejects.toBe(refusal);
  });

  it('invitations requested for one user are not shown to the next', () => {
    const late = new Subject<unknown>();
    http['getPendingInvitations'] = () => late;
    TestBed.inject(InvitationService).showAllInvitations();
    accountChanged$.next();
    // The pending request is still unanswered here. Losing its subscriber shows that a late answer
    // can't open a window for the next user.
    expect(late.observed).toBe(false);
  });

  it('checks for invitations on a home tab that is already open', () => {
    Object.assign(TestBed.inject(Router), { url: '/tabs/tmc' });
    const service = TestBed.inject(InvitationService);
    const check = vi.spyOn(service, 'doCheck').mockImplementation(() => undefined);
    service.startListenInvitation(NEVER);
    expect(check).toHaveBeenCalledExactlyOnceWith('/tabs/tmc');
  });

  it('checks for invitations on home tabs only, and not for personal members', () => {
    // Must come before listening starts, so that the service's throttling of one second runs on
    // the fake clock.
    vi.useFakeTimers();
    const service = TestBed.inject(InvitationService);
    const check = vi.spyOn(service, 'doCheck').mockImplementation(() => undefined);
    const end$ = new Subject<void>();
    service.startListenInvitation(end$);
    // Sends the addresses without any time between them, then lets the throttling period pass so
    // that the next visit is judged on its own.
    const visit = (...urls: string[]) => {
      urls.forEach(url => events.next(new NavigationEnd(1, url, url)));
      vi.advanceTimersByTime(1000);
    };
    // "/tabs" has one segment too few, and the second "/tabs/tmc" falls within the second after
    // the first: one check. The flight page below has one segment too many.
    visit('/tabs', '/tabs/tmc', '/tabs/tmc');
    visit('/tabs/tmc/flight');
    visit('/tabs/tmc');
    // The user switches to a government identity while the company's home tab is open. This tab closes in a
    // moment, and an invitation would close with it. So the app checks only when "/tabs/gp-sk-route" has
    // opened.
    corpType$.next('Government');
    visit('/tabs/gp-sk-route');
    // Personal members ("SK") get no invitations.
    corpType$.next('SK');
    visit('/tabs/tmc');
    // The user is an employee of the company again: the app checks on the open home tab.
    corpType$.next('Corporation');
    end$.next();
    visit('/tabs/tmc');
    // In order: the first visit, the return from the flight page, the government tab, and the
    // switch back to the company, which reuses the last address without a navigation.
    expect(check.mock.calls.flat()).toEqual(['/tabs/tmc', '/tabs/tmc', '/tabs/gp-sk-route', '/tabs/tmc']);
    vi.useRealTimers();
  });
});
