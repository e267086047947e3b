// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';
import { HotelOverrunReasonModalComponent } from '@app/policy/hotel-overrun-reason-modal/hotel-overrun-reason-modal.component';
import { HotelLatestArrivalTimeModalComponent } from './booking/arrival-time/hotel-latest-arrival-time-modal.component';
import { BookingTipsModalComponent } from './booking/booking-tips/booking-tips-modal.component';
import { HotelFeeDetailComponent } from './booking/fee-detail/hotel-fee-detail.component';
import { FillOrderHotelInfoComponent } from './booking/hotel-info/fill-order-hotel-info.component';
import { HotelBrandFilterComponent } from './search/filters/brand/hotel-brand-filter.component';
import { HotelFilterTabsComponent } from './search/filter-tabs/hotel-filter-tabs.component';
import { HotelListItemComponent } from './search/hotel-list-item/hotel-list-item.component';
import { HotelLocationFilterComponent } from './search/filters/location/hotel-location-filter.component';
import { HotelLowestRoomComponent } from './search/room-list/lowest-room/hotel-lowest-room.component';
import { HotelPriceRangeFilterComponent } from './search/filters/price/hotel-price-range-filter.component';
import { HotelPriceRangeModalComponent } from './search/price-range-modal/price-range-modal.component';
import { HotelDetailComponent } from './search/hotel-detail/hotel-detail.component';
import { HotelRoomDetailModalComponent } from './search/room-list/room-detail/hotel-room-detail-modal.component';
import { HotelRoomInfoComponent } from './search/room-list/room-info/hotel-room-info.component';
import { HotelSortFilterComponent } from './search/filters/sort/hotel-sort-filter.component';

/** All widgets of the hotel pages. */
const widgets = [
  BookingTipsModalComponent,
  FillOrderHotelInfoComponent,
  HotelBrandFilterComponent,
  HotelDetailComponent,
  HotelFeeDetailComponent,
  HotelFilterTabsComponent,
  HotelLatestArrivalTimeModalComponent,
  HotelListItemComponent,
  HotelLocationFilterComponent,
  HotelLowestRoomComponent,
  HotelOverrunReasonModalComponent,
  HotelPriceRangeFilterComponent,
  HotelPriceRangeModalComponent,
  HotelRoomDetailModalComponent,
  HotelRoomInfoComponent,
  HotelSortFilterComponent,
];

/**
 * The same array serves as `imports` and `exports`, because Angular lets a module export only what
 * it also imports or declares. A module that imports this one can therefore use each widget's
 * selector in its templates without importing the widget itself. There are no `declarations`, so a
 * widget added to the array must be standalone, or else be replaced by the module that declares
 * it. The order of the entries has no effect. Taking an entry out of the array removes it from
 * both lists at once, and templates that get the widget through this module then no longer
 * compile.
 */
@NgModule({ imports: widgets, exports: widgets })
export class HotelComponentsModule {}
