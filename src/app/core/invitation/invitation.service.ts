import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import {
  Observable,
  catchError,
  combineLatest,
  distinctUntilChanged,
  filter,
  forkJoin,
  map,
  of,
  startWith,
  switchMap,
  takeUntil,
  tap,
  throttleTime,
  throwError,
} from 'rxjs';
import { InvitationHttpService } from '@app/auth/invitation/invitation-http.service';
import { INVITATION_WINDOW } from '@app/auth/invitation/invitation-window';
import type { Invitation } from '@app/auth/invitation/records';
import { AppStatusService } from '../common/app-status.service';
import { environment } from '../config/environment';
import { getRoutePrefix, travelsForOrganisation } from '../constants';
import { StorageKeys, inviteTokenKey } from '../constants/storage-keys';
import { PopWindowService, missedWindow } from '../feedback/pop-window.service';
import { type AppError, ErrorType, isRefusal } from '../http/app-error';
import { BusinessErrorHandler } from '../http/business-error-handler';
import { loadSilently } from '../http/load-silently';
import { getLogger } from '../logging/logger';
import { segmentsOf } from '../navigation/paths';
import { AuthService } from '../session/auth.service';
import { StorageService } from '../session/storage.service';

/** Shows invitations to join an organisation when the user opens the home, approval or itinerary tab. */
@Injectable({ providedIn: 'root' })
export class InvitationService {
  private readonly http = inject(InvitationHttpService);
  private readonly loadWindow = inject(INVITATION_WINDOW, { optional: true });
  private readonly auth = inject(AuthService);
  private readonly storage = inject(StorageService);
  private readonly appStatus = inject(AppStatusService);
  private readonly popWindow = inject(PopWindowService);
  private readonly router = inject(Router);
  private readonly logger = getLogger('InvitationService');
  private isWindowOpen = false;
  /**
   * The stored links that the app has requested: the code of the invitation, by the token in the link. Mostly
   * both are the same.
   */
  private readonly links = new Map<string, string>();

  constructor() {
    // After an expired login, the links stay: the same user signs in again.
    this.auth.signedOut$.subscribe(() => {
      const tokens = [...this.links.keys()];
      this.links.clear();
      this.removeLink(token => tokens.includes(token));
    });
  }

  startListenInvitation(end$: Observable<unknown>): void {
    if (environment.platform !== 'web') this.checkInvitationsWhenAppResume(end$);
    this.checkInvitationsWhenRouteChange(end$);
  }

  checkInvitationsWhenAppResume(end$: Observable<unknown>): void {
    this.appStatus
      .onResume()
      .pipe(throttleTime(5000), takeUntil(end$))
      .subscribe(() => {
        void this.storage.saveValue(StorageKeys.tabMode, 'Resume');
        loadSilently(() => this.doCheck(this.router.url));
      });
  }

  checkInvitationsWhenRouteChange(end$: Observable<unknown>): void {
    const address$ = this.router.events.pipe(
      filter(event => event instanceof NavigationEnd),
      map(event => event.urlAfterRedirects),
      // Start with the current page: the home tab may already be open.
      startWith(this.router.url),
    );
    combineLatest([address$, this.auth.corpType$.pipe(distinctUntilChanged())])
      .pipe(
        // After a switch to another identity, the home tab of the previous identity may open for a moment.
        // Ignore it: an invitation window would close together with that tab. `throttleTime` must come after
        // this filter, or it would let that tab pass and drop the right one.
        filter(([url, corpType]) => travelsForOrganisation(corpType) && this.isInHomePage(url, corpType)),
        throttleTime(1000),
        takeUntil(end$),
      )
      .subscribe(([url]) => this.doCheck(url));
  }

  doCheck(url: string): void {
    if (this.isInHomePage(url)) this.showAllInvitations();
  }

  isInHomePage(url: string, corpType?: string): boolean {
    const segments = segmentsOf(url);
    const prefix = getRoutePrefix(corpType);
    return segments.length === 2 && (prefix ? segments[1].startsWith(prefix) : /tmc|gp-sk/.test(segments[1]));
  }

  /**
   * The gateway may also return invitations that the user has answered. Such an invitation is shown only if its link
   * has opened the app: the window would otherwise open at each visit of the home tab.
   */
  showAllInvitations(): void {
    this.showWhenKnown(this.collectInvitations(({ status }) => status === 'Pending'));
  }

  showAllPendingInvitations(): void {
    this.showWhenKnown(this.pending());
  }

  /**
   * For pages that open their own window with the invitations at once. Removes the stored link, so the next
   * call doesn't return its invitation again.
   */
  getAllInvitations(): Observable<Invitation[]> {
    return this.collectInvitations().pipe(tap(invitations => this.removeLinkOf(invitations)));
  }

  uniqueInvitations(invitations: readonly Invitation[]): Invitation[] {
    const first = new Map<string, Invitation>();
    for (const invitation of invitations) {
      if (!first.has(invitation.invitationCode)) first.set(invitation.invitationCode, invitation);
    }
    return [...first.values()];
  }

  async showConfirm(invitations?: readonly Invitation[]): Promise<void> {
    if (!invitations?.length || !this.loadWindow || this.isWindowOpen) return;
    this.isWindowOpen = true;
    try {
      const component = await this.loadWindow();
      // While the code of this window was loading, the user may have left the home, approval or itinerary
      // tab. Then don't show the invitations. The app loads them again when the user next opens one of these
      // tabs.
      const isWanted = () => this.isInHomePage(this.router.url) && !this.router.currentNavigation();
      const { role } = await this.popWindow.show({
        component,
        componentProps: { invitations },
        // The component allows it a moment later: a tap that was meant for the page must not close the modal.
        backdropDismiss: false,
        isWanted,
      });
      if (role !== missedWindow) this.removeLinkOf(invitations);
    } finally {
      this.isWindowOpen = false;
    }
  }

  /** Returns the invitation whose link has opened the app, and those of the others that `isWanted`. */
  private collectInvitations(isWanted = (_invitation: Invitation) => true): Observable<Invitation[]> {
    return forkJoin([this.checkInvitationCode(), this.getCodesAndInvitations(), this.pending()]).pipe(
      map(([linked, ...lists]) => this.uniqueInvitations([...linked, ...lists.flat().filter(isWanted)])),
    );
  }

  /** Loads the invitation whose link opened the app. */
  private checkInvitationCode(): Observable<Invitation[]> {
    return this.storage.getNativeItem<{ token?: string }>(inviteTokenKey).pipe(
      catchError((error: unknown) => {
        console.log('getNativeItem', error);
        return of(null);
      }),
      switchMap(item => {
        const token = item?.token;
        if (!token) return of([]);
        this.links.set(token, this.links.get(token) ?? token);
        return this.fetch(token).pipe(
          tap(([invitation]) => {
            if (invitation) this.links.set(token, invitation.invitationCode);
            else this.removeLink(stored => stored === token);
          }),
          catchError((error: unknown) => {
            BusinessErrorHandler.handleError(error, 'fetchInvitation', this.logger);
            // If the gateway has refused the code or reported a fault, delete the code. Otherwise the home
            // tab would show the error at each visit. After a lost connection or an expired login, the code is
            // needed again.
            const { errorType } = error as AppError;
            if (errorType === ErrorType.business || errorType === ErrorType.system) {
              this.removeLink(stored => stored === token);
            }
            return of([]);
          }),
        );
      }),
    );
  }

  /** Loads an invitation. The list is empty if the gateway has none for this code. */
  private fetch(invitationCode: string): Observable<Invitation[]> {
    return this.http
      .fetchInvitation({ invitationCode })
      .pipe(map((invitation?: Invitation) => (invitation?.invitationCode ? [invitation] : [])));
  }

  /** Removes the stored link whose invitation the user has seen. */
  private removeLinkOf(seen: readonly Invitation[]): void {
    const codes = seen.map(({ invitationCode }) => invitationCode);
    this.removeLink(token => codes.includes(this.links.get(token) ?? ''));
  }

  /**
   * Removes the stored link if its token is one of those that are done. If another link has opened the app in
   * the meantime, that one stays.
   */
  private removeLink(isDone: (token: string) => boolean): void {
    this.storage
      .getNativeItem<{ token?: string }>(inviteTokenKey)
      .pipe(
        filter(item => !!item?.token && isDone(item.token)),
        switchMap(() => this.storage.clearNativeItem(inviteTokenKey)),
      )
      .subscribe({ error: (error: unknown) => this.logger.warn('getNativeItem', error) });
  }

  private getCodesAndInvitations(): Observable<Invitation[]> {
    return this.http.getInvitationCodes().pipe(
      this.alertRefusal('getInvitationCodes'),
      switchMap(invitationCodes =>
        invitationCodes?.length
          ? this.http.batchFetchInvitation({ invitationCodes }).pipe(
              map(invitations => invitations ?? []),
              catchError((error: unknown) =>
                isRefusal(error) ? this.fetchEach(invitationCodes) : throwError(() => error),
              ),
            )
          : of([]),
      ),
    );
  }

  /**
   * Sends a separate request for each invitation. A single request for all of them fails if one code has
   * expired.
   */
  private fetchEach(invitationCodes: readonly string[]): Observable<Invitation[]> {
    const invitations = invitationCodes.map(invitationCode =>
      this.fetch(invitationCode).pipe(
        catchError((error: unknown) => (isRefusal(error) ? of([]) : throwError(() => error))),
      ),
    );
    return forkJoin(invitations).pipe(map(found => found.flat()));
  }

  private pending(): Observable<Invitation[]> {
    return this.http.getPendingInvitations().pipe(
      this.alertRefusal('getPendingInvitations'),
      map(invitations => invitations ?? []),
    );
  }

  private alertRefusal<T>(tag: string) {
    return catchError<T, Observable<never>>((error: unknown) => {
      BusinessErrorHandler.handleError(error, tag, this.logger, false, true);
      return throwError(() => error);
    });
  }

  private showWhenKnown(invitations$: Observable<Invitation[]>): void {
    // Invitations name the invited person, so the next user must not see them.
    invitations$.pipe(takeUntil(this.auth.accountChanged$)).subscribe({
      next: invitations => void this.showConfirm(invitations),
      // Ignore the error: the app loads the invitations again when the user next opens a tab.
      error: () => undefined,
    });
  }
}
