import { Injectable, inject } from '@angular/core';
import { DictionaryService } from '@app/shared/resources/dictionary.service';

/** Fetches what every signed-in screen needs. */
@Injectable({ providedIn: 'root' })
export class StartupService {
  private readonly dictionary = inject(DictionaryService);

  load(): void {
    this.dictionary.loadAllDict();
  }
}
