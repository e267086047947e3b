/*
 * Nests the international hotel pages as lazy routes: the list contains the hotel page, which
 * contains the photo, facility, room, map and booking pages. The outermost module has an empty
 * path that takes nothing from the URL, so the list module matches whatever remains. The city list
 * has a module of its own outside this tree.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';
import { photoPreviewRoute } from '@app/hotel/search/photos/photo-preview.route';

/** The page of a hotel with its booking pages. They also open from an order, to book the hotel again. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./search/hotel-detail/int-hotel-detail.page').then(m => m.IntHotelDetailPage),
      },
      photoPreviewRoute,
      {
        path: 'photo-list',
        loadComponent: () =>
          import('@app/hotel/search/photos/photo-list/photo-list.component').then(m => m.PhotoListComponent),
      },
      {
        path: 'int-hotel-facility',
        loadComponent: () =>
          import('./search/facility/int-hotel-facility.page').then(m => m.IntHotelFacilityPage),
      },
      {
        path: 'int-hotel-room',
        loadComponent: () =>
          import('./search/rooms-and-guests/int-hotel-room.page').then(m => m.IntHotelRoomPage),
      },
      {
        path: 'fill-order',
        data: preloadFrom('int-hotel-detail'),
        // Loads a module with its own routes instead of a single component, so the booking folder
        // decides what lies below this path.
        loadChildren: () => import('./booking/booking.routes').then(m => m.IntHotelFillOrderPageModule),
      },
      {
        path: 'map',
        loadComponent: () => import('./search/map/int-hotel-map.page').then(m => m.IntHotelMapPage),
      },
    ]),
  ],
})
export class IntHotelDetailPageModule {}

/** The hotel list and its child pages. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./search/hotel-list/int-hotel-list.page').then(m => m.IntHotelListPage),
      },
      {
        path: 'int-hotel-detail',
        data: preloadFrom('int-hotel-list'),
        // The module class stands above in the same file, so the function returns it directly
        // instead of importing it. The pages inside still load on their own.
        loadChildren: () => IntHotelDetailPageModule,
      },
      {
        path: 'map',
        // The same page also has a route below the hotel. Both parents need one, so that the map
        // opens as a child of the page the user came from.
        loadComponent: () => import('./search/map/int-hotel-map.page').then(m => m.IntHotelMapPage),
      },
    ]),
  ],
})
export class IntHotelListPageModule {}

/** The pages that a search under "国际·港澳台" on the hotel home page opens. */
@NgModule({
  imports: [RouterModule.forChild([{ path: '', loadChildren: () => IntHotelListPageModule }])],
})
export class IntHotelPagesModule {}

/** The city list of the search form. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./search/city-list/int-city-list.page').then(m => m.IntCityListPage),
      },
    ]),
  ],
})
export class IntCityListPageModule {}
