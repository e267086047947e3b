/*
 * Streams the dictionary items of one type whose nameCn contains a keyword.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import { map, Observable, of } from 'rxjs';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import type { DictItem } from '@app/shared/resources/records';

@Pipe({ name: 'dictFilteredItems' })
export class DictFilteredItemsPipe implements PipeTransform {
  private readonly dictionary = inject(DictionaryService);

  transform(
    dictType: string | null | undefined,
    keyword: string | null | undefined = '',
  ): Observable<DictItem[]> {
    // Without a type there is nothing to look up, so the list is empty at once.
    if (!dictType) return of([]);
    // A null keyword is replaced first, because includes would otherwise search for the text
    // "null".
    return this.dictionary
      .getDictItemsAsync(dictType)
      .pipe(map(items => items.filter(item => item.nameCn.includes(keyword ?? ''))));
  }
}
