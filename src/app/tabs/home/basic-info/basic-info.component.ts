/*
 * Shows the user's name and organisation and keeps the number of unpaid orders up to date. The
 * `refresh` stream drives the loads: each wanted value starts a request, whose answer passes
 * through `unpaidSummary` into `unPaidBo`. A session change both empties that signal and cancels a
 * running request, so a late answer for the previous user can't fill it again. Roles load
 * separately, and only for logins without a token.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { AsyncPipe } from '@angular/common';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, Observable, catchError, filter, startWith, switchMap, take, takeUntil, tap } from 'rxjs';
import { RoleService } from '@app/auth/role.service';
import { DefaultLoginUser, travelsForOrganisation } from '@app/core/constants';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { injectPageWatch } from '@app/core/navigation/page-watch';
import { Analytics } from '@app/core/reporting/analytics';
import { AuthService } from '@app/core/session/auth.service';
import type { LoginUser } from '@app/core/session/records';
import { StorageService } from '@app/core/session/storage.service';
import { OrderHttpService } from '@app/mine/order-http.service';
import { DateUtils } from '@app/shared/format/dates/date-utils';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { UnpaidSummary, unpaidSummary } from './unpaid-summary';

/** Section of the home page with the user's name and organisation, and the number of unpaid orders. */
@Component({
  selector: 'app-basic-info',
  imports: [AsyncPipe, DictValuePipe, NamePipe, ThrottleClickDirective],
  templateUrl: './basic-info.component.html',
  styleUrl: './basic-info.component.scss',
})
export class BasicInfoComponent {
  private readonly orders = inject(OrderHttpService);
  private readonly router = inject(RouterService);
  private readonly auth = inject(AuthService);

  private readonly roles = inject(RoleService);
  private readonly windows = inject(PopWindowService);
  private readonly watchPage = injectPageWatch();

  readonly refresh = input.required<Observable<boolean>>();
  /** Emits if the number of unpaid orders fails to load. The section then keeps the last one. */
  readonly failed = output<void>();

  private readonly day = injectToday();
  protected readonly today = computed(() => DateUtils.getNianYueRiDate(this.day()));
  protected readonly user = toSignal<LoginUser, LoginUser>(this.auth.loginUserInfo, {
    initialValue: DefaultLoginUser,
  });
  protected readonly isForOrganisation = computed(() =>
    travelsForOrganisation(this.user().corpConfig?.corpType),
  );
  protected readonly canSwitchRole = toSignal(this.roles.canSwitchRole(), { initialValue: false });
  /**
   * Stays true until `isLoginByToken` has emitted its first value.
   */
  protected readonly isTokenLogin = signal(true);
  protected readonly unPaidBo = signal<UnpaidSummary | undefined>(undefined);

  constructor() {
    const { sessionChange$ } = inject(StorageService);
    // Clear the number of unpaid orders when another user or identity takes over.
    sessionChange$.pipe(takeUntilDestroyed()).subscribe(() => this.unPaidBo.set(undefined));
    // Only the first login state counts. A token login ends here with EMPTY, and other logins go
    // on to load their roles.
    this.auth.isLoginByToken
      .pipe(
        take(1),
        tap(isByToken => this.isTokenLogin.set(isByToken)),
        switchMap(isByToken => (isByToken ? EMPTY : this.roles.queryAllRoles())),
        takeUntilDestroyed(),
      )
      .subscribe();
    // A required input can't be read in the constructor yet, but `toObservable` emits it once it
    // is set. `startWith(true)` makes the first load, because the home page's Subject doesn't
    // replay earlier values. The filter stands before the request, so a false value neither starts
    // a load nor cancels a running one.
    toObservable(this.refresh)
      .pipe(
        switchMap(refresh => refresh.pipe(startWith(true))),
        filter(isWanted => !!isWanted),
        switchMap(() =>
          this.orders.getUnPaidOrderCount().pipe(
            takeUntil(sessionChange$),
            catchError(() => {
              // Caught inside the inner stream: an error that reached the outer pipe would end it,
              // and later refreshes would load nothing.
              this.failed.emit();
              return EMPTY;
            }),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(answer => this.unPaidBo.set(unpaidSummary(answer?.items ?? [])));
  }

  protected async openRolePicker(): Promise<void> {
    Analytics.trackEvent('MineRole');
    // Taken before the import, while the user is still on this page. The chunk may take a while to
    // load, and `show` gets this watch together with the options.
    const isWanted = this.watchPage();
    const { RolePickerComponent } = await import('@app/auth/role-picker/role-picker.component');
    const options = { component: RolePickerComponent, showBackdrop: true, backdropDismiss: true };
    await this.windows.show({ ...options, isWanted, animated: false }, false);
  }

  protected openUnpaidOrders(): void {
    Analytics.trackEvent('HomeMonthlyTravel');
    void this.router.push('orders', { fragment: 'UnPaid' });
  }
}
