import { Injectable, inject } from '@angular/core';
import { Observable, ReplaySubject, map } from 'rxjs';
import { HttpService } from '@app/core/http/http.service';
import { getLogger } from '@app/core/logging/logger';
import type { AreaNode } from './records';

/** Provinces, cities, districts and streets, from a file shipped with the app. */
@Injectable({ providedIn: 'root' })
export class AreaService {
  private readonly http = inject(HttpService);
  private readonly logger = getLogger('AreaService');
  private readonly areas = new ReplaySubject<AreaNode[]>(1);
  private failed = false;

  constructor() {
    this.load();
  }

  getAllArea(): Observable<AreaNode[]> {
    if (this.failed) this.load();
    return this.areas.asObservable();
  }

  getAllProvince(): Observable<Pick<AreaNode, 'code' | 'name'>[]> {
    return this.getAllArea().pipe(map(areas => areas.map(({ code, name }) => ({ code, name }))));
  }

  private load(): void {
    this.failed = false;
    this.http.getFromLocal<AreaNode[] | null>('assets/json/area.json').subscribe({
      next: areas => this.areas.next(areas ?? []),
      error: error => {
        this.failed = true;
        this.logger.warn('area.json', error);
      },
    });
  }
}
