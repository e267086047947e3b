import { Injectable, inject } from '@angular/core';
import { BehaviorSubject, type Observable, filter } from 'rxjs';
import { ResourceCacheKeys } from '@app/core/constants/cache-keys';
import { getLogger } from '@app/core/logging/logger';
import { StorageService } from '@app/core/session/storage.service';
import type { HotelBrand } from '../records';
import { HotelBrandHttpService } from './hotel-brand-http.service';

/**
 * All hotel brands, loaded once after each start. Until the response arrives, the list stored on the device
 * is used.
 */
@Injectable({ providedIn: 'root' })
export class HotelBrandListService {
  private readonly storage = inject(StorageService);
  private readonly http = inject(HotelBrandHttpService);
  private readonly logger = getLogger('HotelBrandListService');
  /**
   * The brands. Null until they have been read from the device or loaded from the gateway. Empty if both
   * failed.
   */
  // eslint-disable-next-line app/user-state -- all users see the same brands
  private readonly lists = new BehaviorSubject<readonly HotelBrand[] | null>(null);

  readonly brandList$: Observable<readonly HotelBrand[]> = this.lists.pipe(filter(list => list !== null));

  constructor() {
    void this.loadCache();
  }

  /**
   * Emits the brands, or an empty list if they could not be loaded. After an empty list, the next call loads
   * them again.
   */
  getAllBrand(): Observable<readonly HotelBrand[]> {
    if (this.lists.value?.length === 0) {
      this.lists.next(null);
      this.getDataFromServer();
    }
    return this.brandList$;
  }

  update(list: readonly HotelBrand[]): void {
    this.lists.next(list);
  }

  private async loadCache(): Promise<void> {
    const stored = await this.storage
      .getValue<HotelBrand[]>(ResourceCacheKeys.hotelBrands)
      .catch(() => undefined);
    if (stored?.length) this.update(stored);
    this.getDataFromServer();
  }

  private getDataFromServer(): void {
    this.http.getAllBrand().subscribe({
      next: answer => {
        this.update(answer ?? []);
        void this.storage.saveValue(ResourceCacheKeys.hotelBrands, answer ?? []);
      },
      error: (error: unknown) => {
        this.logger.warn('getAllBrand', error);
        if (!this.lists.value) this.update([]);
      },
    });
  }
}
