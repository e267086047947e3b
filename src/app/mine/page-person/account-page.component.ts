/*
 * Shows the user's own tab, with the identity, shortcuts into the order list, the points and the
 * customer-service number. Most values are signals made from the session's streams, so they follow
 * a change of identity without a reload of the page. Ionic's page hooks drive the rest: entering
 * the page requests the points, and leaving it cancels a pending request for the identities. A
 * user who signed in by a link gets neither a request for points nor the role switcher.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import {
  EMPTY,
  Subject,
  Subscription,
  catchError,
  distinctUntilChanged,
  filter,
  map,
  switchMap,
  take,
} from 'rxjs';
import { travelsForOrganisation } from '@app/core/constants';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { injectPageWatch } from '@app/core/navigation/page-watch';
import { Analytics } from '@app/core/reporting/analytics';
import { AuthService } from '@app/core/session/auth.service';
import { RolePickerComponent } from '@app/auth/role-picker/role-picker.component';
import { RoleService } from '@app/auth/role.service';
import { AccountPointService } from '@app/mine/point/account-point.service';
import type { OrderCategory } from '@app/mine/orders/records';
import { MenuRowComponent } from '@app/mine/menu-row/menu-row.component';
import { TelService } from '@app/core/common/tel.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { IdentityBlockComponent } from './identity-block.component';

/** The tab "我的". */
@Component({
  selector: 'page-person',
  imports: [IdentityBlockComponent, IonContent, MenuRowComponent, ThrottleClickDirective],
  templateUrl: './account-page.component.html',
  styleUrl: './account-page.component.scss',
})
export class AccountPageComponent {
  private readonly auth = inject(AuthService);
  private readonly roles = inject(RoleService);
  private readonly accountPoints = inject(AccountPointService);
  private readonly tel = inject(TelService);
  private readonly windows = inject(PopWindowService);
  private readonly router = inject(RouterService);
  private readonly watchPage = injectPageWatch();
  /**
   * Emits each time the page is about to open. Ionic can keep the component alive between visits,
   * so a request in the constructor alone would leave old points on the page. A failed request is
   * caught inside the inner stream, so this outer one survives and the next visit tries again.
   */
  private readonly entries = new Subject<void>();
  /**
   * Repeats of the same id are dropped. Otherwise each update of the user's record, even one that
   * leaves the identity as it is, would request the points again.
   */
  private readonly userId$ = this.auth.loginUserInfo.pipe(
    map(user => user.id),
    distinctUntilChanged(),
  );
  /**
   * The pending request of `switchRole`, kept so that a second tap or leaving the page can cancel
   * it.
   */
  private roleRequest?: Subscription;

  protected readonly user = toSignal(this.auth.loginUserInfo);
  protected readonly isOrganization = computed(() =>
    travelsForOrganisation(this.user()?.corpConfig?.corpType),
  );
  protected readonly isGovernment = toSignal(this.auth.isGovernmentIdentity$, { initialValue: false });
  /**
   * Until the kind of identity is known, this is the path for corporate users.
   */
  protected readonly ordersPath = computed(() => (this.isGovernment() ? 'gp-sk-orders' : 'tmc-orders'));
  /** Whether the user signed in by a link, and so has no account here. */
  protected readonly isTokenLogin = toSignal(
    this.auth.loginUserInfo.pipe(switchMap(() => this.auth.isLoginByToken)),
    // The value until `isLoginByToken` emits. If the row with the points appeared only then, it would move the
    // rows below it under the user's finger.
    { initialValue: this.auth.isTokenLogin },
  );
  private readonly canSwitchRole = toSignal(this.roles.canSwitchRole(), { initialValue: false });
  /**
   * Both conditions are needed: even if the roles allow a switch, a user who signed in by a link
   * isn't offered one.
   */
  protected readonly showRoleSwitcher = computed(() => this.canSwitchRole() && !this.isTokenLogin());
  protected readonly serviceNumber = toSignal(inject(CommonInfoService).getServiceNumber());
  /**
   * The user's points, with the id of the user. They are loaded each time the page opens, and after a change
   * of identity.
   */
  private readonly points = toSignal(
    this.entries.pipe(
      switchMap(() => this.userId$),
      switchMap(userId =>
        this.auth.isLoginByToken.pipe(
          filter(isToken => !isToken),
          switchMap(() => this.accountPoints.getAccountPoint()),
          map(detail => ({ userId, amount: detail?.pointsAmount ?? 0 })),
          catchError(() => EMPTY),
        ),
      ),
    ),
  );
  /**
   * The amount counts only if it was loaded for the current user. If user "1" has 50 points and
   * the identity changes to user "2", the number stays blank until the points of "2" arrive. A
   * balance of 0 is still shown as 0, since `??` replaces only a missing amount.
   */
  protected readonly pointsNote = computed(() => {
    const points = this.points();
    const amount = points && points.userId === this.user()?.id ? points.amount : undefined;
    return `可用积分：${amount ?? ''}`;
  });

  /**
   * One entry for each `OrderCategory`. A new category needs its own entry here, as the type
   * doesn't demand a complete list.
   */
  protected readonly orderShortcuts: { text: string; icon: string; category: OrderCategory }[] = [
    { text: '待支付', icon: 'unpaid', category: 'UnPaid' },
    { text: '处理中', icon: 'processing', category: 'Processing' },
    { text: '待出行', icon: 'to-travel', category: 'ToTravel' },
    { text: '退款/取消', icon: 'cancelled', category: 'RefundOrCancel' },
  ];

  constructor() {
    // `take(1)` stands before the filter, so only the first value decides. If it says that the
    // user signed in by a link, the stream ends without a request and doesn't wait for a later
    // value.
    this.auth.isLoginByToken
      .pipe(
        take(1),
        filter(isToken => !isToken),
        switchMap(() => this.roles.queryAllRoles()),
      )
      .subscribe();
  }

  ionViewWillEnter(): void {
    this.entries.next();
  }

  ionViewWillLeave(): void {
    // Cancels the request for the user's identities: its response would open the sheet with the identities
    // over the next page.
    this.roleRequest?.unsubscribe();
  }

  protected open(path: string, fragment?: string): void {
    void this.router.push(path, { fragment });
  }

  protected goToMyInfoPage(): void {
    Analytics.trackEvent('MineAvatar');
    this.open('info');
  }

  protected switchRole(): void {
    Analytics.trackEvent('MineRole');
    // Taken before the request starts, so that it belongs to the visit in which the user tapped
    // and not to the moment of the response.
    const isWanted = this.watchPage();
    // Without this, two quick taps could open the sheet twice, once for each response.
    this.roleRequest?.unsubscribe();
    // The permission is asked for again at the tap. `take(1)` keeps a later change of it from
    // opening the sheet unasked, and the kind of sign-in is read when the answer arrives.
    this.roleRequest = this.roles
      .canSwitchRole()
      .pipe(
        take(1),
        filter(canSwitch => canSwitch && !this.isTokenLogin()),
      )
      .subscribe(() => {
        const options = {
          component: RolePickerComponent,
          isWanted,
          showBackdrop: true,
          backdropDismiss: true,
        };
        void this.windows.show(options, false);
      });
  }

  protected callCustomerService(): void {
    this.tel.showTelWindow();
  }
}
