/*
 * Streams the nameCn of one dictionary code, and asks the dictionary only if both code and type
 * are given.
 */
import { inject, Pipe, PipeTransform } from '@angular/core';
import { map, Observable, of } from 'rxjs';
import { DictionaryService } from '@app/shared/resources/dictionary.service';

@Pipe({ name: 'dictValue' })
export class DictValuePipe implements PipeTransform {
  private readonly dictionary = inject(DictionaryService);

  /**
   * While the arguments stay the same, the template keeps one Observable, so the async pipe
   * doesn't subscribe again.
   */
  transform(code: string | null | undefined, dictType: string | null | undefined): Observable<string> {
    if (!code || !dictType) return of('');
    return this.dictionary.getDictValueAsync(dictType, code).pipe(map(item => item?.nameCn ?? ''));
  }
}
