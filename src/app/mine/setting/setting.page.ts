import { Component, DestroyRef, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { EMPTY, catchError, map, switchMap } from 'rxjs';
import { CompanyService } from '@app/core/common/company.service';
import { AlertService } from '@app/core/feedback/alert.service';
import { LoadingService } from '@app/core/feedback/loading.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { Analytics } from '@app/core/reporting/analytics';
import { AuthService } from '@app/core/session/auth.service';
import { StorageService } from '@app/core/session/storage.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { maskMobile } from '@app/shared/format/text-masks';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { AccountService } from '@app/core/session/account.service';
import { MenuRowComponent } from '../menu-row/menu-row.component';

interface SettingRow {
  label: string;
  note?: string;
  path: string;
}

@Component({
  selector: 'app-setting',
  imports: [IonButton, IonContent, MenuRowComponent, ThrottleClickDirective, TitleBarComponent],
  templateUrl: './setting.page.html',
  styleUrl: './setting.page.scss',
})
export class SettingPage {
  private readonly storage = inject(StorageService);
  private readonly auth = inject(AuthService);
  private readonly account = inject(AccountService);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(RouterService);
  private readonly logger = getLogger('SettingPage');

  private readonly userInfo = toSignal(this.auth.loginUserInfo);
  /** Whether to show the account settings. A user who signed in by a link has no account to manage. */
  private readonly isShowAccountSetting = toSignal(this.auth.isLoginByToken.pipe(map(isToken => !isToken)), {
    // The value until `isLoginByToken` emits. If the account rows appeared only then, they would move the
    // other rows under the user's finger.
    initialValue: !this.auth.isTokenLogin,
  });
  /**
   * The masked mobile number of the account. It follows the account's record, since the user may change the
   * number on another page.
   */
  private readonly mobile = toSignal(
    this.auth.isLoginByToken.pipe(
      switchMap(isToken => (isToken ? EMPTY : this.account.getAccountBasicInfo())),
      switchMap(() => this.account.accountInfo),
      map(info => maskMobile(info.mobile)),
      catchError(() => EMPTY),
    ),
  );

  protected readonly groups = computed<SettingRow[][]>(() => {
    const user = this.userInfo();
    const identity = user ? `${NameUtils.getName(user)} ${user.corpName ?? ''}` : '';
    const ownAccount = [
      [{ label: '切换身份', note: identity, path: 'account' }],
      [
        { label: '重置密码', path: 'reset-password' },
        { label: '绑定手机', note: this.mobile(), path: 'change-mobile' },
      ],
    ];
    return [[{ label: '我的信息', path: 'info' }], ...(this.isShowAccountSetting() ? ownAccount : [])];
  });

  /** Pictures of the sign-in page. They load in advance, since the user can sign out without a network. */
  protected readonly signInPictures = [
    inject(CompanyService).logoUrl,
    'assets/icon/common/checkbox_checked.svg',
    'assets/icon/common/checkbox_unchecked.svg',
  ].map(src => Object.assign(new Image(), { src }));

  constructor() {
    Analytics.trackPageBegin('Setting');
    inject(DestroyRef).onDestroy(() => Analytics.trackPageEnd('Setting'));
  }

  protected open(path: string): void {
    void this.router.push(path);
  }

  protected clearCache(): void {
    this.logger.info('clearCache');
    void this.loading.show({ message: '清除缓存...', duration: 300 });
    this.storage.clearCache();
  }

  protected confirmLogout(): void {
    void this.alert.showAlertWithCustomOptions({
      title: '确定退出登录?',
      okCallback: () => {
        this.logger.warn('logout', '退出登录');
        this.auth.logout();
      },
    });
  }
}
