import { Component, inject } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { HotelFilterFootComponent } from '../filter-tabs/filter-foot.component';
import { HotelSearchService } from '../hotel-search.service';
import { HotelPriceChoice } from '../price-range/price-choice';
import { HotelPriceRangeComponent } from '../price-range/price-range.component';

/** Chooses the price range in the search form. Star levels can be chosen only in the hotel list. */
@Component({
  selector: 'app-hotel-price-range-modal',
  imports: [HotelFilterFootComponent, HotelPriceRangeComponent, SheetHeadComponent],
  template: `
    <app-sheet-head text="选择价格" (leave)="onClose()" />
    <app-hotel-price-range [choice]="price" />
    <app-hotel-filter-foot (clear)="onClickReset()" (done)="onClickPriceOk()" />
  `,
  styles: `
    app-hotel-price-range {
      display: block;
      padding: 4px 16px 16px;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class HotelPriceRangeModalComponent {
  private readonly search = inject(HotelSearchService);
  protected readonly onClose = injectCloseWindow();
  protected readonly price = new HotelPriceChoice(this.search.searchParams?.condition?.priceRanges);

  protected onClickReset(): void {
    this.price.reset();
  }

  protected onClickPriceOk(): void {
    void this.search.updatePriceRange(this.price.ranges());
    void this.onClose();
  }
}
