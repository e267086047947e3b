/*
 * Shows the guest page at the empty path, below whichever route loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { HotelGuestInfoPage } from './hotel-guest-info.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: HotelGuestInfoPage }])] })
export class HotelGuestInfoPageModule {}
