// The app doesn't use this file, but code outside this repository may import it.

import { NgModule } from '@angular/core';
import { TravelTypeChoiceComponent } from '@app/shared/ui/travel-type-choice/travel-type-choice.component';
import { IntHotelCustomerListComponent } from './booking/guests/int-hotel-customer-list.component';
import { IntHotelRoomPlanComponent } from './search/room/int-hotel-room-plan.component';
import { IntHotelRoomComponent } from './search/room/int-hotel-room.component';
import { IntDiamondPolicyComponent } from './shared/diamond/int-diamond-policy.component';
import { IntHotelCompositeFilterComponent } from './search/composite-filter/composite-filter.component';
import { IntHotelListItemComponent } from './search/hotel-list-item/int-hotel-list-item.component';
import { PriceRangeComponent } from './search/price-range/price-range.component';
import { IntSortFilterComponent } from './search/sort-filter/int-sort-filter.component';

/** All widgets of the international hotel pages. */
const widgets = [
  IntDiamondPolicyComponent,
  IntHotelCompositeFilterComponent,
  IntHotelCustomerListComponent,
  IntHotelListItemComponent,
  IntHotelRoomComponent,
  IntHotelRoomPlanComponent,
  IntSortFilterComponent,
  PriceRangeComponent,
  TravelTypeChoiceComponent,
];

/**
 * An Angular module can export a standalone component only if it also imports it, so both lists
 * use the same array and can't drift apart. A module that imports this one can use the widgets'
 * selectors in its templates, for example `app-hotel-customer-list`. Removing an entry from the
 * array takes its selector away from those templates, which then no longer compile.
 */
@NgModule({ imports: widgets, exports: widgets })
export class IntHotelComponentsModule {}
