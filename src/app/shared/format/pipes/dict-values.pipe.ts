/*
 * Looks up each code separately and joins the names in the order of the codes, whichever answer
 * comes first.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import { combineLatest, map, Observable, of } from 'rxjs';
import { DictionaryService } from '@app/shared/resources/dictionary.service';

/** Shows the names of several dictionary codes, separated by commas. */
@Pipe({ name: 'dictValues' })
export class DictValuesPipe implements PipeTransform {
  private readonly dictionary = inject(DictionaryService);

  transform(codes: readonly string[] | null | undefined, dictType: string): Observable<string> {
    // An empty list needs its own answer, because combineLatest completes without a value for an
    // empty array.
    if (!codes?.length) return of('');
    const items = codes.map(code => this.dictionary.getDictValueAsync(dictType, code));
    // Nothing is shown until each lookup has emitted once.
    return combineLatest(items).pipe(map(found => found.map(item => item?.nameCn ?? '').join('，')));
  }
}
