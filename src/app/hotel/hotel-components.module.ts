import { NgModule } from '@angular/core';
import { HotelPriceRangeModalComponent } from './search/price-range-modal/price-range-modal.component';

/** All widgets of the hotel pages; a page itself imports the pieces that its template uses. */
const widgets = [HotelPriceRangeModalComponent];

@NgModule({ imports: widgets, exports: widgets })
export class HotelComponentsModule {}
