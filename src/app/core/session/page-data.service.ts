import { Injectable, inject } from '@angular/core';
import {
  AsyncSubject,
  Observable,
  ReplaySubject,
  filter,
  firstValueFrom,
  map,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { AuthService } from './auth.service';
import { KeyValueStore } from './key-value-store';
import type { LoginUser } from './records';
import { StorageService } from './storage.service';

/** Data that pages pass to each other, stored separately for each identity of an account. */
@Injectable({ providedIn: 'root' })
export class PageDataService {
  private readonly store = inject(KeyValueStore);
  private readonly employee = new ReplaySubject<LoginUser | undefined>(1);

  constructor() {
    const auth = inject(AuthService);
    let isStoredOneLatest = true;
    const publish = (user?: LoginUser) => {
      isStoredOneLatest = false;
      this.employee.next(user);
    };
    void inject(StorageService)
      .getUserOfSession()
      .then(stored => {
        if (isStoredOneLatest) this.employee.next(stored);
      });
    auth.accountChanged$.subscribe(() => publish());
    auth.loginUserInfo.subscribe(publish);
  }

  /** Writes the value even if nothing subscribes to the result. */
  set(key: string, value: unknown): Observable<void> {
    return this.start(id => this.store.set(id + key, value));
  }

  get<T>(key: string): Observable<T | undefined> {
    return this.knownEmployee().pipe(
      take(1),
      switchMap(({ id }) => this.store.get<T>(id + key)),
    );
  }

  /** Reads and removes a value that another page has stored for this one. Completes if there is none. */
  take<T>(key: string): Observable<T> {
    return this.get<T>(key).pipe(
      take(1),
      filter(value => value !== undefined),
      tap(() => void this.remove(key)),
    );
  }

  remove(key: string): Observable<void> {
    return this.start(id => this.store.remove(id + key));
  }

  /** Removes everything that the app has stored on the device, even the login. */
  clear(): Promise<void> {
    return this.store.removeWhere(() => true);
  }

  async clearUserData(): Promise<void> {
    const id = (await firstValueFrom(this.employee))?.id;
    if (id) await this.store.removeWhere(key => key.startsWith(id));
  }

  isGovernmentIdentity(): Observable<boolean> {
    return this.corpType().pipe(map(type => type === 'GovernmentSK' || type === 'Government'));
  }

  isGpSk(): Observable<boolean> {
    return this.corpType().pipe(map(type => type === 'GovernmentSK'));
  }

  private knownEmployee(): Observable<LoginUser> {
    return this.employee.pipe(filter(user => !!user));
  }

  private corpType(): Observable<string | undefined> {
    return this.knownEmployee().pipe(map(user => user.corpConfig?.corpType));
  }

  private start(operation: (id: string) => Promise<void>): Observable<void> {
    const done = new AsyncSubject<void>();
    this.knownEmployee()
      .pipe(
        take(1),
        switchMap(({ id }) => operation(id)),
      )
      .subscribe(done);
    return done.asObservable();
  }
}
