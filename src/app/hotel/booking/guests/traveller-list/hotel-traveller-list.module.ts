import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { HotelTravellerListPage } from './hotel-traveller-list.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: HotelTravellerListPage }])] })
export class HotelTravellerListModule {}
