/*
 * Defines the child routes of the hotel search pages, with one module for each entry page. Pages
 * are imported when their route is first loaded, which keeps them out of the code that loads these
 * modules. The empty path with a full match stands for the entry page itself, and longer URLs go
 * to the sibling routes.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Route } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';

/**
 * Shared by the hotel list, the map list and the keyword page, so each has a room list below its
 * own URL. That is why the keyword page can push the relative path "room-list". A change here
 * affects all three.
 */
const roomList: Route = {
  path: 'room-list',
  data: preloadFrom('list', 'map-list', 'search-condition'),
  loadChildren: () => import('./room-list/room-list.routes').then(m => m.HotelRoomListPageModule),
};

@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./hotel-list/hotel-list.page').then(m => m.HotelListPage),
      },
      { path: 'map', loadComponent: () => import('./map/hotel-map.page').then(m => m.HotelMapPage) },
      roomList,
      {
        path: 'level-description',
        loadComponent: () =>
          import('./hotel-detail/hotel-level-description.component').then(
            m => m.HotelLevelDescriptionComponent,
          ),
      },
    ]),
  ],
})
export class HotelListPageModule {}

@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./map/map-list/hotel-map-list.page').then(m => m.HotelMapListPage),
      },
      roomList,
    ]),
  ],
})
export class HotelMapListPageModule {}

@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () => import('./city-list/hotel-city-list.page').then(m => m.HotelCityListPage),
      },
    ]),
  ],
})
export class HotelCityListPageModule {}

@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./side-selector/hotel-side-selector.page').then(m => m.HotelSideSelectorPage),
      },
    ]),
  ],
})
export class HotelSideSelectorPageModule {}

/**
 * The station page is a child of the keyword page, which opens it with the relative path
 * "side-selector". Its module is declared above, so the route returns it without an import, while
 * the page component itself is still loaded on demand.
 */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./search-picker/hotel-search-picker.page').then(m => m.HotelSearchPickerPage),
      },
      { path: 'side-selector', loadChildren: () => HotelSideSelectorPageModule },
      roomList,
    ]),
  ],
})
export class HotelSearchPickerPageModule {}
