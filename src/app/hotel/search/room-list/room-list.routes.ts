/*
 * Declares the routes below a hotel's room list. The booking routes and the picture preview come
 * from their own files and are spread or placed in the same array, so they are siblings of the
 * room list and not its children.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PermissionGuard } from '@app/core/navigation/guards';
import { hotelBookingRoutes } from '../../booking/booking.routes';
import { photoPreviewRoute } from '../photos/photo-preview.route';

/** The room list of a hotel and the pages that open from it, such as the booking form. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        canActivate: [PermissionGuard],
        canActivateChild: [PermissionGuard],
        // Loads the page's code only when the route is opened. An empty path is a prefix of every
        // address, so `pathMatch: 'full'` limits this route to the address with nothing after it.
        loadComponent: () => import('./hotel-room-list.page').then(m => m.HotelRoomListPage),
      },
      ...hotelBookingRoutes,
      {
        path: 'photo-list',
        loadComponent: () =>
          import('../photos/photo-list/hotel-photo-list.page').then(m => m.HotelPhotoListPage),
      },
      photoPreviewRoute,
      { path: 'map', loadComponent: () => import('../map/hotel-map.page').then(m => m.HotelMapPage) },
    ]),
  ],
})
export class HotelRoomListPageModule {}
