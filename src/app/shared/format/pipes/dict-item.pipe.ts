/*
 * Streams the dictionary items of one type, leaving out those with an excluded code.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import { map, Observable, of } from 'rxjs';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import type { DictItem } from '@app/shared/resources/records';

@Pipe({ name: 'dictItem' })
export class DictItemPipe implements PipeTransform {
  private readonly dictionary = inject(DictionaryService);

  /**
   * The pipe is pure and compares references, so a change inside the same excludedCodes array
   * doesn't filter again.
   */
  transform(
    dictType: string | null | undefined,
    excludedCodes: readonly string[] = [],
  ): Observable<DictItem[]> {
    if (!dictType) return of([]);
    return this.dictionary
      .getDictItemsAsync(dictType)
      .pipe(map(items => items.filter(item => !excludedCodes.includes(item.code))));
  }
}
