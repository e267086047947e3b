import { Signal, signal } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** Whom a booking is for. A person is in the list once, however often somebody picks them. */
export class TravellerSelection<T extends { readonly id?: string }> {
  private readonly travellers = signal<readonly T[]>([]);
  private readonly changes = new Subject<readonly T[]>();
  readonly list: Signal<readonly T[]> = this.travellers.asReadonly();
  /** The whole list after each change. */
  readonly changed$: Observable<readonly T[]> = this.changes.asObservable();

  /** Answers who is new. */
  add(travellers: readonly T[]): readonly T[] {
    const known = new Set(this.list().map(traveller => traveller.id));
    const added = travellers.filter(({ id }) => !id || (!known.has(id) && known.add(id)));
    if (added.length) this.set([...this.list(), ...added]);
    return added;
  }

  /** Puts an edited traveller in the old one's place; an unknown one is added. */
  replace(edited: T): void {
    const isSame = (traveller: T) => !!edited.id && traveller.id === edited.id;
    const list = this.list();
    this.set(list.some(isSame) ? list.map(old => (isSame(old) ? edited : old)) : [...list, edited]);
  }

  remove(index: number): void {
    if (index in this.list()) this.set(this.list().filter((_, place) => place !== index));
  }

  clear(): void {
    if (this.list().length) this.set([]);
  }

  /** Replaces all at once, such as with those of an earlier attempt or after a check of everybody. */
  set(travellers: readonly T[]): void {
    this.travellers.set(travellers);
    this.changes.next(travellers);
  }
}
