import { Injectable, inject } from '@angular/core';
import { DictionaryService } from '@app/shared/resources/dictionary.service';

/** Loads the dictionaries, which all pages need after the sign-in. */
@Injectable({ providedIn: 'root' })
export class StartupService {
  private readonly dictionary = inject(DictionaryService);

  load(): void {
    this.dictionary.loadAllDict();
  }
}
