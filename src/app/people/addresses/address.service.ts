import { Injectable, inject } from '@angular/core';
import {
  Observable,
  Subject,
  Subscription,
  catchError,
  defer,
  filter,
  finalize,
  map,
  of,
  switchMap,
  takeUntil,
  tap,
  throwError,
} from 'rxjs';
import { allItemsPage } from '@app/core/constants';
import { allRows } from '@app/core/http/all-rows';
import { isEmptyAnswer } from '@app/core/http/envelope';
import { loadSilently } from '@app/core/http/load-silently';
import { getLogger } from '@app/core/logging/logger';
import { onUserChange, takeUntilUserChange, userState } from '@app/core/session/user-state';
import { findCreated, isSameAddress } from './address-book';
import { CustomerAddressHttpService } from './customer-address-http.service';
import type { AddressPage, AddressSearch, DeliveryAddress } from '../records';

/**
 * Loads and changes the user's address book. Notifies the address pages when an address is selected or the
 * list must reload.
 */
@Injectable({ providedIn: 'root' })
export class AddressService {
  private readonly http = inject(CustomerAddressHttpService);
  private readonly logger = getLogger('AddressService');
  private readonly takeUntilUserChange = takeUntilUserChange('account');
  private readonly book = userState<DeliveryAddress[] | undefined>(undefined, 'account');
  private readonly selections = new Subject<DeliveryAddress | undefined>();
  private readonly changes = new Subject<void>();
  private readonly knownIds = new Set<unknown>();
  private created?: { address: DeliveryAddress; knownIds: ReadonlySet<unknown> };
  private query?: Subscription;

  constructor() {
    onUserChange(() => {
      this.knownIds.clear();
      this.created = undefined;
    }, 'account');
  }

  /**
   * Adds an address to the address book, and emits whether that succeeded. `update`, `delete` and
   * `setDefaulted` emit the same for their own request.
   */
  create(address: DeliveryAddress): Observable<boolean> {
    return defer(() => {
      this.created = { address, knownIds: new Set(this.knownIds) };
      return this.isDone('create', this.http.create(address));
    });
  }

  /**
   * Adds the address, unless an earlier attempt has already saved it. `unsure` are the addresses of earlier
   * attempts whose response was lost.
   */
  createUnlessSaved(address: DeliveryAddress, unsure: readonly DeliveryAddress[]): Observable<boolean> {
    if (!unsure.length) return this.create(address);
    return allRows(page => this.search(page)).pipe(
      switchMap(book => {
        if (book.some(known => isSameAddress(known, address))) return of(true);
        const { knownIds } = this.created ?? {};
        // The address as an earlier attempt has saved it. The user has corrected the form since then, so this
        // address is updated instead of adding a second one.
        const saved = book.find(
          known => !knownIds?.has(known.id) && unsure.some(sent => isSameAddress(known, sent)),
        );
        if (!saved) return this.create(address);
        if (this.created) this.created.address = address;
        return this.update({ ...address, id: saved.id });
      }),
    );
  }

  delete(id: string): Observable<boolean> {
    return this.isDone('delete', this.http.remove(id));
  }

  setDefaulted(id: string): Observable<boolean> {
    return this.isDone('setDefaulted', this.http.setDefaulted(id));
  }

  update(address: DeliveryAddress): Observable<boolean> {
    return this.isDone('update', this.http.update(address));
  }

  search(query: AddressSearch): Observable<AddressPage | null> {
    return this.http
      .search(query)
      .pipe(tap(page => page?.content?.forEach(({ id }) => this.knownIds.add(id))));
  }

  getAllAddress(): Observable<DeliveryAddress[]> {
    return this.search(allItemsPage).pipe(map(page => page?.content ?? []));
  }

  /** Reloads the address book that `getAll`, `getDefault` and `getAddressById` emit. */
  queryAll(): void {
    this.query?.unsubscribe();
    this.query = this.getAllAddress()
      .pipe(this.takeUntilUserChange())
      .subscribe({
        next: addresses => this.book.next(addresses),
        error: (error: unknown) => this.logger.warn('queryAll', error),
      });
  }

  getAll(): Observable<DeliveryAddress[]> {
    return this.book.pipe(filter(addresses => !!addresses));
  }

  getDefault(): Observable<DeliveryAddress | undefined> {
    return this.getAll().pipe(
      map(addresses => addresses.find(({ defaulted }) => defaulted) ?? addresses.at(0)),
    );
  }

  getAddressById(id: string): Observable<DeliveryAddress | undefined> {
    return this.getAll().pipe(map(addresses => addresses.find(address => address.id === id)));
  }

  select(address: DeliveryAddress | undefined): void {
    this.selections.next(address);
  }

  watchSelect(): Observable<DeliveryAddress | undefined> {
    return this.selections.asObservable();
  }

  refresh(): void {
    this.changes.next();
  }

  watchRefresh(): Observable<void> {
    return this.changes.asObservable();
  }

  /** Selects the address that the user just saved. Without an id, that is the address created last. */
  editAddressComplete(id?: string | null): void {
    const { created } = this;
    this.getAllAddress()
      // If the user selects an address while the address book loads, that one stays selected.
      .pipe(this.takeUntilUserChange(), takeUntil(this.selections))
      .subscribe({
        next: book => this.select(id ? book.find(address => address.id === id) : findCreated(book, created)),
        error: (error: unknown) => this.logger.warn('editAddressComplete', error),
      });
  }

  private isDone(name: string, answer: Observable<unknown>): Observable<boolean> {
    return answer.pipe(
      map(isEmptyAnswer),
      catchError((error: unknown) => {
        this.logger.warn(name, error);
        return throwError(() => error);
      }),
      // Even if the request failed, the gateway may have changed the address. Pages must not offer the old one.
      finalize(() => {
        this.query?.unsubscribe();
        this.book.next([]);
        // An invoice form that is open, for example below the address list, needs the new addresses.
        if (this.book.observed) loadSilently(() => this.queryAll());
      }),
    );
  }
}
