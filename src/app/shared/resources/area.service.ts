import { Injectable, inject } from '@angular/core';
import { Observable, map, shareReplay } from 'rxjs';
import { HttpService } from '@app/core/http/http.service';
import { getLogger } from '@app/core/logging/logger';
import type { AreaNode } from './records';

/** Reads the provinces, cities, districts and streets of China from a file in the app. */
@Injectable({ providedIn: 'root' })
export class AreaService {
  private readonly logger = getLogger('AreaService');
  /**
   * The provinces with all areas below them. The file is read once; if that fails, the next subscriber reads
   * it again.
   */
  private readonly areas = inject(HttpService)
    .getFromLocal<AreaNode[] | null>('assets/json/area.json')
    .pipe(
      map(areas => areas ?? []),
      shareReplay(1),
    );

  constructor() {
    this.areas.subscribe({ error: (error: unknown) => this.logger.warn('area.json', error) });
  }

  /** Emits the provinces, with all areas below them. Fails if the app's file `area.json` can't be read. */
  getAllArea(): Observable<AreaNode[]> {
    return this.areas;
  }

  getAllProvince(): Observable<Pick<AreaNode, 'code' | 'name'>[]> {
    return this.getAllArea().pipe(map(areas => areas.map(({ code, name }) => ({ code, name }))));
  }
}
