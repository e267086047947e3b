import { Injectable, inject } from '@angular/core';
import { Observable, Subject, from, of } from 'rxjs';
import { environment } from '../config/environment';
import {
  type Lifetime,
  StorageKeys,
  keysOf,
  lastPaymentKey,
  lifetimeOf,
  unconfirmedOrdersKey,
  wechatOpenidCacheKey,
} from '../constants/storage-keys';
import type { nativeStore } from '../device/native-store';
import { shortHash } from './short-hash';
import { KeyValueStore } from './key-value-store';
import type { AccountBasicInfo, AccountLoginResult, LoginUser, UserToken } from './records';

export { PrivacyAcceptStatus } from '../constants/storage-keys';

/**
 * Keys of the entries that keep the user signed in: the tokens, and the mobile number of the account.
 * `clearUserCache` doesn't remove them.
 */
const accountKeys: string[] = [StorageKeys.accountLoginResult, StorageKeys.accountBasicInfo];

@Injectable({ providedIn: 'root' })
export class StorageService {
  private readonly store = inject(KeyValueStore);
  private readonly sessionChanges = new Subject<'account' | 'identity'>();
  /** "account" after signing in or out, "identity" after switching to another identity of the account. */
  readonly sessionChange$ = this.sessionChanges.asObservable();

  saveValue(key: string, value: unknown): Promise<void> {
    return this.store.set(key, value);
  }

  getValue<T>(key: string): Promise<T | undefined> {
    return this.store.get<T>(key);
  }

  remove(key: string): Promise<void> {
    return this.store.remove(key);
  }

  /**
   * Removes all data except the unconfirmed orders and the last payment: without them, the user could order or pay
   * twice unwarned.
   */
  async clear(): Promise<void> {
    await this.store.removeWhere(key => !key.endsWith(unconfirmedOrdersKey) && key !== lastPaymentKey);
    this.sessionChanges.next('account');
  }

  async saveUser(user: LoginUser, isTest = false): Promise<void> {
    if (isTest) return this.store.set(StorageKeys.testLoginUser, user);
    const session = this.getAccountLoginCache();
    const saved = this.store.set(StorageKeys.loginUser, user);
    await this.store.set(StorageKeys.loginUserToken, shortHash((await session)?.employeeToken));
    return saved;
  }

  getUser(isTest = false): Promise<LoginUser | undefined> {
    return this.store.get(isTest ? StorageKeys.testLoginUser : StorageKeys.loginUser);
  }

  /**
   * Returns the stored employee. Undefined if this employee belongs to another identity than the current
   * session.
   */
  async getUserOfSession(): Promise<LoginUser | undefined> {
    const [user, mark, session] = await Promise.all([
      this.getUser(),
      this.store.get<string>(StorageKeys.loginUserToken),
      this.getAccountLoginCache(),
    ]);
    return !mark || mark === shortHash(session?.employeeToken) ? user : undefined;
  }

  /**
   * Sets whether `getCurrentUser` and `saveUserInfoToLocal` use the test user instead of the signed-in one. The
   * app doesn't call this method, so they always use the signed-in user.
   */
  saveAppMode(isTest: boolean): Promise<void> {
    return this.store.set(StorageKeys.appMode, isTest);
  }

  getAppMode(): Promise<boolean | undefined> {
    return this.store.get(StorageKeys.appMode);
  }

  async getCurrentUser(): Promise<LoginUser | undefined> {
    return this.getUser(!!(await this.getAppMode()));
  }

  saveUserInfoToLocal(user: LoginUser): void {
    void this.getAppMode().then(isTest => this.saveUser(user, !!isTest));
  }

  cacheAccountBasicInfo(info: AccountBasicInfo): Promise<void> {
    return this.store.set(StorageKeys.accountBasicInfo, info);
  }

  getAccountBasicInfoCache(): Promise<AccountBasicInfo | undefined> {
    return this.store.get(StorageKeys.accountBasicInfo);
  }

  cacheAccountLoginResult(result: AccountLoginResult): Promise<void> {
    const saved = this.store.set(StorageKeys.accountLoginResult, result);
    this.sessionChanges.next('account');
    return saved;
  }

  /**
   * Returns the stored login. Undefined if one of its tokens has characters that a request header can't
   * contain: every request would fail with it, even a new sign-in.
   */
  async getAccountLoginCache(): Promise<AccountLoginResult | undefined> {
    const login = await this.store.get<AccountLoginResult>(StorageKeys.accountLoginResult);
    return login && [login.employeeToken, login.accountToken].every(isSendable) ? login : undefined;
  }

  /** Whether a login is stored. False if the device's storage can't be read. */
  async hasLogin(): Promise<boolean> {
    return !!(await this.getAccountLoginCache().catch(() => undefined))?.employeeToken;
  }

  /** Like `hasLogin`, but first waits until the device's storage responds, however long that takes. */
  async hasLoginAfterAll(): Promise<boolean> {
    await this.store.whenAnswered();
    return this.hasLogin();
  }

  /** Moves the session to another identity of the same account. */
  async switchEmployee(employeeToken: string): Promise<void> {
    const result = await this.getAccountLoginCache();
    if (!result) return;
    const saved = this.store.set(StorageKeys.accountLoginResult, { ...result, employeeToken });
    this.sessionChanges.next('identity');
    await this.removeEntries('identity');
    return saved;
  }

  saveUserToken(token: string, expiration: unknown): Promise<void> {
    return this.store.set(StorageKeys.userToken, { token, expiration });
  }

  getUserToken(): Promise<UserToken | undefined> {
    return this.store.get(StorageKeys.userToken);
  }

  async clearUserToken(): Promise<void> {
    const removed = accountKeys.map(key => this.store.remove(key));
    this.sessionChanges.next('account');
    await Promise.all([
      ...removed,
      // Some entries must be gone at once when the user signs out, such as a half-finished WeChat binding.
      // While the device's database is slow, `removeEntries` can't ask it which entries exist. `remove` needs
      // only the key: from then on, the app treats the entry as removed, even if the database removes it
      // later.
      ...keysOf('session').map(key => this.store.remove(key)),
      this.removeEntries('identity', 'session'),
    ]);
  }

  /**
   * Returns the user's id at WeChat. The app may have requested it for a payment. Otherwise it comes from the
   * sign-in.
   */
  async getWechatOpenId(): Promise<string> {
    const cachedOpenId = await this.store.get<string>(wechatOpenidCacheKey);
    return cachedOpenId ?? (await this.getAccountLoginCache())?.openId ?? '';
  }

  /** Clears the user's WeChat id. The next payment requests it from WeChat again. */
  clearWechatOpenId(): Promise<void> {
    return this.store.set(wechatOpenidCacheKey, '');
  }

  async dropWechatBindingOffer(): Promise<void> {
    const keys = [StorageKeys.wechatShouldBind, StorageKeys.wechatState];
    await Promise.all(keys.map(key => this.store.remove(key)));
  }

  /** Removes all entries with these lifetimes, also those of other users and identities. */
  private removeEntries(...ended: Lifetime[]): Promise<void> {
    return this.store.removeWhere(entry => ended.includes(lifetimeOf(entry)));
  }

  saveAirports(airports: unknown): Promise<void> {
    return this.store.set(StorageKeys.hotAirports, airports);
  }

  getAirports<T>(): Promise<T | undefined> {
    return this.store.get(StorageKeys.hotAirports);
  }

  saveEmployees(employees: unknown): Promise<void> {
    return this.store.set(StorageKeys.employees, employees);
  }

  getEmployees<T>(): Promise<T | undefined> {
    return this.store.get(StorageKeys.employees);
  }

  /** Removes the stored data of the signed-in user, but not the session: the user stays signed in. */
  clearUserCache(): void {
    for (const key of keysOf('login')) if (!accountKeys.includes(key)) void this.store.remove(key);
  }

  clearUserInfo(): void {
    void this.clearUserToken();
    this.clearUserCache();
  }

  clearCache(): void {
    void this.removeEntries('identity', 'session', 'cache');
  }

  // Native items are values that the native part of the phone app can read and write, too. A browser has
  // none.
  getNativeItem<T>(key: string): Observable<T | null> {
    return this.native(store => store.getItem<T>(key));
  }

  setNativeItem(key: string, value: unknown): Observable<void | null> {
    return this.native(store => store.setItem(key, value));
  }

  clearNativeItem(key: string): Observable<void | null> {
    return this.native(store => store.remove(key));
  }

  savePaymentTransactionId(id: string): void {
    void this.store.set(StorageKeys.paymentTransactionId, id);
  }

  getPaymentTransactionId(): Observable<string | undefined> {
    return from(this.store.get<string>(StorageKeys.paymentTransactionId));
  }

  private native<T>(operation: (store: typeof nativeStore) => Promise<T>): Observable<T | null> {
    if (environment.platform === 'web') return of(null);
    return from(import('../device/native-store').then(module => operation(module.nativeStore)));
  }
}

/**
 * Whether a request header can contain the token. Chinese characters are not allowed, for example. They get
 * into the token if the user has copied a login link together with the text behind it.
 */
export const isSendable = (token = ''): boolean => /^[\x20-\x7e]*$/.test(token);
