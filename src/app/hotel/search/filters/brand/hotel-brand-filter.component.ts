import { Component, computed, inject, linkedSignal, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map } from 'rxjs';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { HotelFilterFootComponent } from '../../filter-tabs/filter-foot.component';
import { HotelBrandListService } from '../../hotel-brand-list.service';
import { HotelSearchService } from '../../hotel-search.service';

@Component({
  selector: 'app-hotel-brand-filter',
  imports: [HotelFilterFootComponent, LoadedRecordComponent, ThrottleClickDirective],
  template: `
    <app-loaded-record [record]="brands" />
    @if (brands.value(); as brands) {
      <div class="brands">
        @for (brand of brands; track brand.name) {
          <button
            type="button"
            class="mvr-cell"
            [attr.aria-pressed]="selected().has(brand.name)"
            (throttleClick)="toggle(brand.name)"
          >
            {{ brand.name }}
          </button>
        }
      </div>
      <app-hotel-filter-foot (clear)="onClickResetBtn()" (done)="onClickOk()" />
    }
  `,
  styles: `
    .brands {
      display: grid;
      grid-template-columns: repeat(4, 1fr);
      gap: 8px;
      padding: 16px 16px 12px;
    }
  `,
})
export class HotelBrandFilterComponent {
  private readonly search = inject(HotelSearchService);
  private readonly list = inject(HotelBrandListService);
  readonly done = output<void>();

  protected readonly brands = new LoadedRecord(() =>
    // `getAllBrand` emits an empty list if its request failed. Undefined then makes the panel show an error,
    // and the user can retry.
    this.list.getAllBrand().pipe(map(list => (list.length ? list : undefined))),
  );
  private readonly searched = toSignal(
    this.search.watchSearchParams().pipe(map(params => params?.condition?.brands)),
  );
  /** The selected brands. New search conditions replace the selection. */
  protected readonly selected = linkedSignal(() => new Set(this.searched()));
  private readonly names = computed(() => (this.brands.value() ?? []).map(({ name }) => name));

  constructor() {
    this.brands.load();
  }

  protected toggle(name: string): void {
    this.selected.update(chosen => {
      const next = new Set(chosen);
      if (!next.delete(name)) next.add(name);
      return next;
    });
  }

  protected onClickResetBtn(): void {
    // If the search has no brand filter yet, `updateBrands` changes nothing, and the brands that the user has
    // just ticked would stay ticked.
    this.selected.set(new Set());
    void this.search.updateBrands();
  }

  protected onClickOk(): void {
    void this.search.updateBrands(this.names().filter(name => this.selected().has(name)));
    this.done.emit();
  }
}
