/*
 * Maps the URLs below an order to its detail page and to the pages reached from there, such as
 * rooms, guests, refund, map and invoice. The pages named here are loaded by dynamic import when
 * their route is first needed, while routes shared with other areas are added as finished objects.
 * The module provides one search service for its routes.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { invoiceRoute } from '@app/invoice/invoice.routes';
import { HotelSearchService } from '../search/hotel-search.service';
import { photoPreviewRoute } from '../search/photos/photo-preview.route';
import { hotelPayResultRoute, hotelSuccessRoute } from '../booking/booking.routes';

/** The order detail page and its child pages. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        // The full match limits the detail page to the URL with nothing after it.
        loadComponent: () =>
          import('./order-detail/hotel-order-detail.page').then(m => m.HotelOrderDetailPage),
      },
      {
        path: 'room-list',
        // Resolves to a module, whose own routes then continue the path after room-list.
        loadChildren: () =>
          import('../search/room-list/room-list.routes').then(m => m.HotelRoomListPageModule),
      },
      {
        path: 'guest-info',
        loadChildren: () =>
          import('./guest-info/hotel-guest-info.module').then(m => m.HotelGuestInfoPageModule),
      },
      {
        path: 'refund',
        loadChildren: () => import('./refund/hotel-refund.module').then(m => m.HotelRefundPageModule),
      },
      {
        path: 'refund-editor',
        // A sibling of the refund route, not its child. The refund page opens it by this path, so
        // the two names have to stay the same.
        loadChildren: () =>
          import('./refund-editor/hotel-refund-editor.module').then(m => m.HotelRefundEditorPageModule),
      },
      hotelSuccessRoute,
      hotelPayResultRoute,
      {
        path: 'photo-list',
        loadComponent: () =>
          import('../search/photos/photo-list/photo-list.component').then(m => m.PhotoListComponent),
      },
      photoPreviewRoute,
      {
        path: 'map',
        loadComponent: () => import('../search/map/hotel-map.page').then(m => m.HotelMapPage),
      },
      invoiceRoute,
    ]),
  ],
  // If the user books the hotel again, this must not change the search in 首页.
  providers: [HotelSearchService],
})
export class HotelOrderDetailPageModule {}
