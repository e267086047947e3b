import {
  AfterViewInit,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  OnInit,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonButton } from '@ionic/angular/ion-button';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import {
  Observable,
  combineLatest,
  distinctUntilChanged,
  filter,
  first,
  firstValueFrom,
  map,
  of,
  race,
  shareReplay,
  switchMap,
  take,
  timer,
} from 'rxjs';
import { AppStatusService } from '@app/core/common/app-status.service';
import { getHomeTabPath, travelsForOrganisation } from '@app/core/constants';
import { environment } from '@app/core/config/environment';
import { isRefusal } from '@app/core/http/app-error';
import { InvitationService } from '@app/core/invitation/invitation.service';
import { MapLoadService } from '@app/core/location/map-load.service';
import { setLogFields } from '@app/core/logging/logger';
import { segmentsOf } from '@app/core/navigation/paths';
import { injectNavigationStarts } from '@app/core/navigation/page-watch';
import { loadSilently } from '@app/core/http/load-silently';
import { RouterService } from '@app/core/navigation/router.service';
import { SwipeGestureService } from '@app/core/navigation/swipe-gesture.service';
import { TabChangeService } from '@app/core/navigation/tab-change.service';
import { AuthService } from '@app/core/session/auth.service';
import { isLogoThere } from '@app/core/start/start-logo';
import { TabService } from '@app/core/start/tab.service';
import type { LoginUser } from '@app/core/session/records';
import { StorageService } from '@app/core/session/storage.service';
import { ApprovalAuditionService } from '@app/approval/approval-audition.service';
import { CorpPolicyService } from '@app/policy/corp-policy.service';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { keepNetworkPicture } from '@app/shared/ui/error-status/status-info';
import { StartupService } from './startup.service';
import { injectApprovalTab } from './approval-tab';
import { TabItem, tabItems } from './tab-items';
import { TabStacksComponent } from './tab-stacks.component';

@Component({
  selector: 'app-tabs',
  imports: [IonBadge, IonButton, IonLabel, IonTabBar, IonTabButton, ErrorStatusComponent, TabStacksComponent],
  templateUrl: './tabs-page.component.html',
  styleUrl: './tabs-page.component.scss',
  // `Eager`: Angular checks this component in every change detection. If it skipped this component, it would
  // also skip the pages inside, and they wouldn't update.
  changeDetection: ChangeDetectionStrategy.Eager,
})
export class TabsPageComponent implements OnInit, AfterViewInit {
  private readonly auth = inject(AuthService);
  private readonly policy = inject(CorpPolicyService);
  private readonly audition = inject(ApprovalAuditionService);
  private readonly invitations = inject(InvitationService);
  private readonly map = inject(MapLoadService);
  private readonly startup = inject(StartupService);
  private readonly router = inject(RouterService);
  private readonly changes = inject(TabChangeService);
  private readonly gesture = inject(SwipeGestureService);
  private readonly destroyed = inject(DestroyRef);
  private readonly container = viewChild.required(TabStacksComponent);
  private readonly navigationStarts = injectNavigationStarts();
  /** Emits once, as soon as the tab bar can be seen. */
  private readonly whenBarShown$ = inject(TabService).barShown$.pipe(first());
  private readonly approvalTab$ = injectApprovalTab().pipe(shareReplay(1));
  /**
   * Number of the current session, which grows when the user signs in or switches the identity. The travel
   * policy and the number of waiting approvals then load again, even for the same employee.
   */
  private session = 0;
  private lastTap = { tab: '', time: -Infinity };

  readonly tabs = signal<TabItem[]>([]);
  readonly unAuditNumber = signal(0);
  /** False while the app doesn't know whether the user needs the approval tab. The tab bar is then empty. */
  private readonly isBarReady = signal(false);
  /** True while the travel policy is late: the place of the approval tab stays free. */
  private readonly hasFreePlace = signal(false);
  protected readonly shownTabs = computed(() =>
    this.isBarReady() ? this.tabs().filter(tab => tab.avaliable || this.hasFreePlace()) : [],
  );
  /** True if the signed-in employee could be loaded neither from the gateway nor from the device. */
  protected readonly isUserMissing = signal(false);
  /** The gateway's message that explains why it didn't return the signed-in employee. */
  protected readonly refusal = signal<string | undefined>(undefined);
  /**
   * Becomes true after 600 ms. If the page is still empty then, a loading indicator appears. Stays false if
   * the start logo is visible at that moment: the logo fills the empty page until the first tab opens.
   */
  protected readonly isLate = toSignal(timer(600).pipe(map(() => !isLogoThere())));
  protected readonly selected = signal<string | undefined>(undefined);

  constructor() {
    inject(StorageService)
      .sessionChange$.pipe(takeUntilDestroyed())
      .subscribe(() => this.session++);
    // Colleagues may have sent new requests for approval. The tab bar shows their number on every tab.
    inject(AppStatusService)
      .onReturnAfter(5)
      .pipe(
        switchMap(() => this.whenBarShown$),
        filter(() => this.tabs().some(({ type, avaliable }) => type === 'approval' && avaliable)),
        takeUntilDestroyed(),
      )
      .subscribe(() => loadSilently(() => this.audition.getApprovalAndAuthorizeToAuditNumber().subscribe()));
  }

  ngOnInit(): void {
    void this.auth.restoreLoginUser();
    // Load the large map script a moment later, because the first page doesn't need it.
    const drawn = setTimeout(() => {
      this.map.loadMapScript();
      keepNetworkPicture();
    }, 1500);
    this.destroyed.onDestroy(() => clearTimeout(drawn));
    this.startup.load();
    this.watchTabs();
  }

  ngAfterViewInit(): void {
    this.router.routerOutlet = this.container().outlet();
    this.gesture.setSwipeGestureEnabled(true);
    this.destroyed.onDestroy(() => (this.router.routerOutlet = undefined));
    const nextUser$ = this.auth.loginUserInfo.pipe(
      map(user => ({ user, session: this.session })),
      distinctUntilChanged((one, next) => one.user.id === next.user.id && one.session === next.session),
      map(({ user }) => user),
    );
    nextUser$
      .pipe(
        switchMap(user => this.loadPolicyAndCountTasks(user)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe(total => this.unAuditNumber.set(Number(total)));
    nextUser$
      .pipe(
        // The question about the WeChat account waits for the home tab: opening a page closes all alerts.
        switchMap(({ corpConfig }) =>
          this.router.whenPageOpen(url => url === getHomeTabPath(corpConfig?.corpType)),
        ),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe(() => void this.auth.checkWechatCode());
    this.auth.isLoginByToken.pipe(take(1), takeUntilDestroyed(this.destroyed)).subscribe(isByToken => {
      if (!isByToken) this.watchInvitations();
      this.queryUser();
    });
  }

  protected queryUser(): void {
    this.isUserMissing.set(false);
    this.refusal.set(undefined);
    this.auth
      .queryLoginUser()
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe({
        next: user => this.isUserMissing.set(!user),
        error: (error: unknown) => {
          // If it isn't a refusal, the session has expired, and the sign-in page opens by itself. A lost
          // connection causes no error: `next` gets the stored user, or undefined.
          if (!isRefusal(error)) return;
          this.refusal.set(error.message || '无法获取员工信息');
          this.isUserMissing.set(true);
        },
      });
  }

  protected signOut(): void {
    this.auth.logout();
  }

  handleTabs(corpType: string | undefined, approvalAvailable: boolean): TabItem[] {
    return tabItems(corpType, approvalAvailable, environment.isOnline ? '' : `(${environment.serverName})`);
  }

  protected onClickTab({ tab }: TabItem): void {
    const time = performance.now();
    // A double tap on a tab counts once. Tapping another tab opens it at once.
    if (tab === this.lastTap.tab && time < this.lastTap.time + 700) return;
    this.lastTap = { tab, time };
    void this.router.navigateRoot(`tabs/${tab}`);
  }

  protected onChangeTab(tab: string): void {
    this.selected.set(tab);
    const kind = tab.split('-').at(-1);
    if (kind === 'route') this.changes.refreshRouteList();
    if (kind === 'approval') this.changes.refreshApprovalList();
    // With the browser's back button, the user may reach the home tab of an identity that they no longer use.
    if (this.tabs().length && !this.isOwnTab(tab)) this.openDefaultTab();
  }

  private watchTabs(): void {
    combineLatest([this.approvalTab$, this.auth.corpType$])
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe(([approvalTab, corpType]) => {
        const mayApprove = travelsForOrganisation(corpType);
        this.tabs.set(this.handleTabs(corpType, approvalTab === true));
        this.isBarReady.set(approvalTab !== undefined || !mayApprove);
        this.hasFreePlace.set(approvalTab === 'late' && mayApprove);
      });
    this.approvalTab$
      .pipe(
        take(1),
        switchMap(() => this.auth.corpType$),
        // The user's record has loaded, for example after the start or a change of identity. Now the home tab
        // should open, unless the user has just tapped something else. So wait up to half a second for
        // another page. If one opens in a tab of this identity, emit false, and it stays open.
        switchMap(async () => {
          const url = this.router.getCurrentUrl();
          if (segmentsOf(url).length < 2) return true;
          await firstValueFrom(race(timer(500), this.navigationStarts));
          await this.router.whenPageOpen();
          const next = this.router.getCurrentUrl();
          return next === url || !this.isOwnTab(segmentsOf(next)[1]);
        }),
        filter(isToMove => isToMove),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe(() => this.openDefaultTab());
  }

  /**
   * Loads the travel policy, and emits how many requests of colleagues the user still has to approve or
   * refuse. Members who travel for themselves have neither a policy nor such requests.
   */
  private loadPolicyAndCountTasks(user: LoginUser) {
    setLogFields({ userId: String(user.id), userName: NameUtils.getName(user) });
    if (!travelsForOrganisation(user.corpConfig?.corpType)) return of(0);
    this.policy.refreshCorpPolicy();
    return this.whenBarShown$.pipe(switchMap(() => this.audition.watchTotalUnAuditNumber()));
  }

  private watchInvitations(): void {
    const end$ = new Observable<void>(subscriber => this.destroyed.onDestroy(() => subscriber.next()));
    this.invitations.startListenInvitation(end$);
  }

  /**
   * Opens the home tab. Does nothing if the user is outside the tabs, or on a deeper page of a tab that the
   * current identity has.
   */
  private openDefaultTab(): void {
    const home = `/tabs/${this.tabs()[0].tab}`;
    const url = this.router.getCurrentUrl();
    const segments = segmentsOf(url);
    const isDeeper = segments.length > 2 && this.isOwnTab(segments[1]);
    // If the URL is `home` already, opening it again would close a modal that the user may be reading.
    if (url === home || segments[0] !== 'tabs' || isDeeper) return;
    // Replace a URL without a tab, or with a tab of another identity, in the history: "back" must not open
    // that URL.
    void this.router.navigateRoot(home, false, { animated: false, replaceUrl: !this.isOwnTab(segments[1]) });
  }

  private isOwnTab(name?: string): boolean {
    return this.tabs().some(({ tab }) => tab === name);
  }
}
