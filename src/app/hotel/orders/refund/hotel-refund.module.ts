/*
 * Puts the refund page at the empty path and the photo preview next to it, under the same parent
 * route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { photoPreviewRoute } from '../../search/photos/photo-preview.route';
import { HotelRefundPage } from './hotel-refund.page';

@NgModule({
  imports: [
    RouterModule.forChild([{ path: '', component: HotelRefundPage, pathMatch: 'full' }, photoPreviewRoute]),
  ],
})
export class HotelRefundPageModule {}
