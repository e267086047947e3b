import { Injectable, inject } from '@angular/core';
import {
  Observable,
  ReplaySubject,
  Subject,
  catchError,
  defer,
  exhaustMap,
  filter,
  firstValueFrom,
  forkJoin,
  from,
  map,
  merge,
  of,
  retry,
  shareReplay,
  switchMap,
  takeUntil,
  tap,
  throwError,
  timer,
} from 'rxjs';
import { EmployeeHttpService } from '@app/auth/employee-http.service';
import { EmployeeLoginHttpService } from '@app/auth/employee-login-http.service';
import { AccountService } from './account.service';
import { AlertService } from '../feedback/alert.service';
import { LoadingService } from '../feedback/loading.service';
import type { RequestOptions } from '../http/api-http-client';
import { AppError, ErrorType, isExpiredLogin, isRefusal, isTimeout } from '../http/app-error';
import { getLogger } from '../logging/logger';
import { RouterService } from '../navigation/router.service';
import { errorReport, userContext } from '../reporting/error-report';
import type { EmployeeBookingConfig, LoginUser } from './records';
import { StorageService } from './storage.service';
import { BrowserTabSessionService } from './browser-tab-session.service';
import { WechatBinder } from './wechat-binder.service';
import type { WechatBindingRequest } from './wechat-binding.service';

export { WechatAppId } from './wechat-app-id';
/** Users of this organisation see neither international flights nor, in the itinerary, hotels abroad. */
export const IntlHiddenCorpId = '6f1c2a4be08d47b59a3e0c7d';

/** With these options, a request is sent as the employee to whom the token belongs. */
const withToken = (employeeToken?: string, others = {}): RequestOptions | undefined =>
  employeeToken ? { headers: { Authorization: `Bearer ${employeeToken}`, ...others } } : undefined;

const wrongIdentity = (): AppError => new AppError(ErrorType.business, 0, '身份切换失败，请重试');

/**
 * Loads the signed-in employee and publishes it as `loginUserInfo`, signs out, and handles expired logins.
 */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly logger = getLogger('AuthService');
  private readonly storage = inject(StorageService);
  private readonly employeeHttp = inject(EmployeeHttpService);
  private readonly loginHttp = inject(EmployeeLoginHttpService);
  private readonly account = inject(AccountService);
  private readonly wechat = inject(WechatBinder);
  private readonly browserTab = inject(BrowserTabSessionService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly loading = inject(LoadingService);

  private readonly employee = new ReplaySubject<LoginUser | undefined>(1);
  private readonly authInvalid = new Subject<boolean>();
  private readonly signedOut = new Subject<void>();
  /**
   * JSON of the stored employee that `loginUserInfo` has emitted at the start of the app. If the gateway
   * returns the same record, `loginUserInfo` doesn't emit it again. Undefined after the gateway's response.
   */
  private restored?: string;

  /** Whether the alert of `alertLogin` is open. */
  private isAlertOpen = false;

  /** True after a link login. The app then knows the employee, but not the account's other identities. */
  isTokenLogin = false;

  /**
   * DingTalk's id of the organisation (`corpId`) after a sign-in through DingTalk. When the session has expired,
   * DingTalk can sign the user in again.
   */
  dingtalkCorpId?: string;

  /** The signed-in employee. After a sign-out, it emits nothing until the next sign-in. */
  readonly loginUserInfo = this.employee.pipe(filter(user => !!user));
  readonly bookingConfig: Observable<EmployeeBookingConfig | undefined> = this.loginUserInfo.pipe(
    map(user => user.employeeBookingConfig),
  );
  readonly corpType$ = this.loginUserInfo.pipe(map(user => user.corpConfig?.corpType));
  readonly isGovernmentIdentity$ = this.checkTypes(['Government', 'GovernmentSK']);
  readonly isGovernment$ = this.checkType('Government');
  readonly isTmcSk$ = this.checkType('SK');
  readonly isSk$ = this.checkTypes(['SK', 'GovernmentSK']);

  /**
   * Emits when a user signs in or out, or a login expires. Services that keep a user's data after a page has
   * closed must then remove these data.
   */
  readonly accountChanged$: Observable<void> = this.storage.sessionChange$.pipe(
    filter(change => change === 'account'),
    map(() => undefined),
  );

  /** Emits when the user signs out, but not when the login expires. */
  readonly signedOut$ = this.signedOut.asObservable();

  readonly isLoginByToken: Observable<boolean> = defer(() => this.storage.getAccountLoginCache()).pipe(
    map(result => !!result?.employeeToken && !result.accountToken),
    tap(isToken => (this.isTokenLogin = isToken)),
  );

  constructor() {
    this.storage.sessionChange$.subscribe(() => (this.restored = undefined));
    this.accountChanged$.subscribe(() => {
      this.employee.next(undefined);
      errorReport.forgetUser();
    });
    // Several requests may report the same expired login. Within a second, they show only one alert.
    this.authInvalid
      .pipe(
        map(expired => {
          const hadSession = this.storage.getAccountLoginCache().then(Boolean, () => false);
          this.storage.clearUserInfo();
          return [expired, hadSession] as const;
        }),
        exhaustMap(notice => timer(1000).pipe(map(() => notice))),
      )
      .subscribe(([expired, hadSession]) => void this.showInvalidLogin(expired, hadSession));
  }

  checkType(corpType: string): Observable<boolean> {
    return this.checkTypes([corpType]);
  }

  checkTypes(corpTypes: readonly string[]): Observable<boolean> {
    return this.corpType$.pipe(
      map(type => corpTypes.includes(type)),
      shareReplay({ bufferSize: 1, refCount: true }),
    );
  }

  /**
   * Loads the signed-in user's data, or reads the stored data if the request fails. To update
   * `loginUserInfo`, too, call `getLatestLoginUserInfo` instead.
   */
  currentUser(): Observable<LoginUser | undefined> {
    return this.fetchEmployee().pipe(
      catchError((error: unknown) => {
        if (isExpiredLogin(error)) return throwError(() => error);
        this.logger.warn('getEmployeeInfo', error);
        return this.storage.getUserOfSession().then(user => {
          // Without a stored employee, the caller has to show the gateway's error.
          if (!user && isRefusal(error)) throw error;
          return user;
        });
      }),
    );
  }

  /**
   * Emits the stored data of the signed-in user through `loginUserInfo`, so that the first page needn't wait
   * for the gateway.
   */
  async restoreLoginUser(): Promise<void> {
    let isStale = false;
    const changes = merge(this.storage.sessionChange$, this.loginUserInfo).subscribe(() => (isStale = true));
    const user = await this.storage.getUserOfSession().catch(() => undefined);
    changes.unsubscribe();
    if (!user || isStale) return;
    this.restored = JSON.stringify(user);
    this.setLoginUserInfo(user);
  }

  /**
   * Returns whether an employee is signed in. If no employee is known yet, takes the stored one or loads it.
   */
  async findLoginUser(): Promise<boolean> {
    let isKnown = false;
    const known = this.loginUserInfo.subscribe(() => (isKnown = true));
    if (!isKnown) await this.restoreLoginUser();
    if (!isKnown)
      await firstValueFrom(this.queryLoginUser(), { defaultValue: undefined }).catch(() => undefined);
    known.unsubscribe();
    return isKnown;
  }

  /** The employee that a token belongs to. The current session and its employee stay as they are. */
  getEmployeeOf(employeeToken: string): Observable<LoginUser> {
    return this.fetchEmployee(employeeToken, true);
  }

  queryLoginUser(): Observable<LoginUser | undefined> {
    return this.currentUser().pipe(
      map(user => user && { ...user, isTokenLogin: false }),
      this.publish(),
    );
  }

  getLatestLoginUserInfo(): Observable<LoginUser | undefined> {
    return this.currentUser().pipe(this.publish());
  }

  /**
   * Loads the employee again and publishes the record. With `employeeToken`, the user switches to another
   * identity. The session then changes only after that identity's employee has loaded, so that requests and
   * pages always belong to the same employee.
   */
  refreshEmployeeInfo(expectedId?: string, employeeToken?: string): Observable<boolean> {
    return forkJoin([
      this.isTokenLogin ? of(null) : this.account.getAccountBasicInfo(withToken(employeeToken)),
      this.fetchEmployee(employeeToken),
    ]).pipe(
      // The gateway has refused only the token of the new identity. The current session is still valid.
      catchError((error: unknown) =>
        throwError(() => (employeeToken && isExpiredLogin(error) ? wrongIdentity() : error)),
      ),
      takeUntil(this.storage.sessionChange$),
      switchMap(async ([, user]) => {
        if (!user || (expectedId && user.id !== expectedId)) throw wrongIdentity();
        if (employeeToken) await this.storage.switchEmployee(employeeToken);
        this.updateEmployeeInfo(user, true);
        return true;
      }),
    );
  }

  updateEmployeeInfo(user: LoginUser | undefined, isAccountKnown = false): void {
    if (!user) return;
    const updated = { ...user, isTokenLogin: this.isTokenLogin };
    this.setLoginUserInfo(updated, isAccountKnown);
    this.store(updated);
  }

  setLoginUserInfo(user: LoginUser | undefined, isAccountKnown = false): void {
    if (!user) return;
    const reported = { ...user, employeeDocs: undefined, mobile: undefined, birthday: undefined };
    errorReport.setContext(userContext, { info: JSON.stringify(reported) });
    this.isLoginByToken.subscribe(isToken => {
      if (!isToken && !isAccountKnown) {
        // The response is ignored here: `AccountService` stores the account's record, and the HTTP
        // interceptors show an error.
        this.account.getAccountBasicInfo().subscribe({ error: () => undefined });
      }
    });
    this.browserTab.setShownEmployee(user.id);
    this.employee.next(user);
  }

  notifyAuthInvalid(expired = true): void {
    this.authInvalid.next(expired);
  }

  logout(): void {
    this.endSession();
    this.toLoginPage();
  }

  /** Signs out but stays on the page, which may still have to show a message. */
  endSession(): void {
    this.dingtalkCorpId = undefined;
    // Send this request before removing the session: it needs the stored tokens. The storage handles calls in
    // their order, so the request still gets them.
    this.loginHttp.logout().subscribe({ error: (error: unknown) => this.logger.warn('logout', error) });
    this.storage.clearUserInfo();
    this.signedOut.next();
  }

  toLoginPage(): void {
    // Don't open the sign-in page again: the user may be reading the agreement there.
    if (this.router.getCurrentUrl() === '/auth/login') return;
    void this.router.navigateRoot('/auth/login');
  }

  alertLogin(expired = true): Promise<void> {
    this.isAlertOpen = true;
    return this.alert.showAlertWithSingleButton({
      title: '温馨提示',
      message: expired ? '登录失效,请重新登录' : '您尚未登录,请登录',
      backdropDismiss: false,
      okCallback: () => this.signInAgain(),
      closed: () => (this.isAlertOpen = false),
    });
  }

  checkWechatCode(): Promise<void> {
    return this.wechat.checkWechatCode();
  }

  tryBinding(code: string, cover = false): Promise<void> {
    return this.wechat.tryBinding(code, cover);
  }

  getBindingParams(code: string, cover: boolean): WechatBindingRequest {
    return this.wechat.getBindingParams(code, cover);
  }

  /** After a session from DingTalk, DingTalk signs the user in. All others use the sign-in page. */
  private signInAgain(): void {
    const corpId = this.dingtalkCorpId;
    if (!corpId) return this.toLoginPage();
    // If the gateway refuses the new session, too, the next alert must open the sign-in page.
    this.dingtalkCorpId = undefined;
    void this.router.navigateRoot('/auth/dingtalk', false, { queryParams: { corpId } });
  }

  private async showInvalidLogin(expired: boolean, hadSession: Promise<boolean>): Promise<void> {
    // The page may have sent another request after the session had ended. The gateway refuses it, too. On a
    // slow network, that happens when the user has already seen the alert.
    const isKnown =
      this.isAlertOpen || ['/auth/login', '/auth/dingtalk'].includes(this.router.getCurrentUrl());
    if (isKnown && !(await hadSession)) return;
    // On the sign-in page, the user may have signed in again since.
    if (await this.storage.hasLogin()) return;
    await this.loading.dismiss();
    await this.alert.dismiss();
    await this.alertLogin(expired);
  }

  private fetchEmployee(employeeToken?: string, isOtherAccount = false): Observable<LoginUser> {
    const options = withToken(employeeToken, isOtherAccount ? { AccountToken: '' } : {});
    return this.employeeHttp.getEmployeeInfo(undefined, undefined, options).pipe(
      retry({
        count: 5,
        // Try again at once, but not after a time-out: the user has waited for a minute by then, and gets a
        // button to retry.
        delay: (error: unknown) =>
          isExpiredLogin(error) || isTimeout(error) ? throwError(() => error) : of(true),
      }),
    );
  }

  /**
   * For requests that load the signed-in user's record: emits the record through `loginUserInfo` and stores
   * it. Does neither if the user has signed out or switched the identity since the request was sent.
   */
  private publish() {
    return (source: Observable<LoginUser | undefined>): Observable<LoginUser | undefined> =>
      source.pipe(
        takeUntil(this.storage.sessionChange$),
        tap(user => {
          const isKnown = !!user && JSON.stringify(user) === this.restored;
          this.restored = undefined;
          if (!user || isKnown) return;
          this.setLoginUserInfo(user);
          this.store(user);
        }),
      );
  }

  /**
   * Stores the employee on the device. If another user has signed in in another browser tab, `getSession`
   * never resolves, and the record of that user stays.
   */
  private store(user: LoginUser): void {
    from(this.browserTab.getSession())
      .pipe(takeUntil(this.storage.sessionChange$))
      .subscribe(() => this.storage.saveUserInfoToLocal(user));
  }
}
