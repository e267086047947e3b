import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { HotelSearchService } from '../hotel-search.service';
import { HotelPriceChoice } from '../price-range/price-choice';
import { HotelPriceRangeComponent } from '../price-range/price-range.component';

/** The price on the search form; stars are chosen in the list. */
@Component({
  selector: 'app-hotel-price-range-modal',
  imports: [HotelPriceRangeComponent, IonButton, SheetHeadComponent, ThrottleClickDirective],
  template: `
    <app-sheet-head text="选择价格" (leave)="onClose()" />
    <app-hotel-price-range [choice]="price" />
    <div class="mvr-foot">
      <ion-button fill="outline" (throttleClick)="onClickReset()">清空</ion-button>
      <ion-button (throttleClick)="onClickPriceOk()">确定</ion-button>
    </div>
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
