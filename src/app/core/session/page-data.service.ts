import { Injectable, inject } from '@angular/core';
import { AsyncSubject, Observable, ReplaySubject, first, firstValueFrom, switchMap } from 'rxjs';
import { AuthService } from './auth.service';
import { KeyValueStore } from './key-value-store';
import type { LoginUser } from './records';
import { StorageService } from './storage.service';

/** What pages hand to each other, kept apart for each identity of an account. */
@Injectable({ providedIn: 'root' })
export class PageDataService {
  private readonly store = inject(KeyValueStore);
  private readonly employeeId = new ReplaySubject<string>(1);
  private readonly gpSk = new ReplaySubject<boolean>(1);
  private readonly governmentIdentity = new ReplaySubject<boolean>(1);

  constructor() {
    const published = inject(AuthService).loginUserInfo;
    let isPublished = false;
    void inject(StorageService)
      .getUser()
      .then(stored => {
        // The published employee is the newer one.
        if (!isPublished) this.apply(stored);
      });
    published.subscribe(user => {
      isPublished = true;
      this.apply(user);
    });
  }

  /** Writes also when nobody listens to the result. */
  set(key: string, value: unknown): Observable<void> {
    return this.start(id => this.store.set(id + key, value));
  }

  get<T>(key: string): Observable<T | undefined> {
    return this.knownEmployee().pipe(switchMap(id => this.store.get<T>(id + key)));
  }

  remove(key: string): Observable<void> {
    return this.start(id => this.store.remove(id + key));
  }

  /** Empties the whole store, not only page data. */
  clear(): Promise<void> {
    return this.store.clear();
  }

  async clearUserData(): Promise<void> {
    const id = await firstValueFrom(this.employeeId);
    if (!id) return;
    const own = (await this.store.keys()).filter(key => key.startsWith(id));
    await Promise.all(own.map(key => this.store.remove(key)));
  }

  isGovernmentIdentity(): Observable<boolean> {
    return this.governmentIdentity.asObservable();
  }

  isGpSk(): Observable<boolean> {
    return this.gpSk.asObservable();
  }

  private apply(user: LoginUser | undefined): void {
    if (user) {
      const corpType = user.corpConfig?.corpType;
      this.gpSk.next(corpType === 'GovernmentSK');
      this.governmentIdentity.next(corpType === 'GovernmentSK' || corpType === 'Government');
    }
    this.employeeId.next(user?.id ?? '');
  }

  private knownEmployee(): Observable<string> {
    return this.employeeId.pipe(first(id => !!id));
  }

  private start(operation: (id: string) => Promise<void>): Observable<void> {
    const done = new AsyncSubject<void>();
    this.knownEmployee().pipe(switchMap(operation)).subscribe(done);
    return done.asObservable();
  }
}
