import { Signal, signal } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** The travellers of a booking. Adding a person a second time has no effect. */
export class TravellerSelection<T extends { readonly id?: string }> {
  private readonly travellers = signal<readonly T[]>([]);
  private readonly changes = new Subject<readonly T[]>();
  readonly list: Signal<readonly T[]> = this.travellers.asReadonly();
  /** Emits the whole list after each change. */
  readonly changed$: Observable<readonly T[]> = this.changes.asObservable();

  /** Returns the travellers that weren't in the list yet. */
  add(travellers: readonly T[]): readonly T[] {
    const known = new Set(this.list().map(traveller => traveller.id));
    const added = travellers.filter(({ id }) => !id || (!known.has(id) && known.add(id)));
    if (added.length) this.set([...this.list(), ...added]);
    return added;
  }

  /** Replaces the traveller with the same id, or adds the edited one if there is none. */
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

  set(travellers: readonly T[]): void {
    this.travellers.set(travellers);
    this.changes.next(travellers);
  }
}
