/*
 * Maps the hotel paths to pages that are loaded on demand. The path `list` takes two steps: it
 * loads `DomesticHotelPagesModule` from here, whose own empty path then loads the list page from
 * the search bundle. Some routes also carry preload data for "hotel".
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { preloadFrom } from '@app/core/navigation/preload-next-pages';

/**
 * A function, so that the import starts when a route calls it, not when this code is evaluated.
 * Several routes call it, but the browser loads the bundle once, because repeated imports give the
 * same module.
 */
const search = () => import('./search/search.routes');
const abroad = () => import('@app/int-hotel/int-hotel.routes');

/** The domestic hotel list and its child pages. */
@NgModule({
  imports: [
    RouterModule.forChild([{ path: '', loadChildren: () => search().then(m => m.HotelListPageModule) }]),
  ],
})
export class DomesticHotelPagesModule {}

/** The page "酒店", which opens from the home tab, and the hotel lists. */
@NgModule({
  imports: [
    RouterModule.forChild([
      { path: 'list', data: preloadFrom('hotel'), loadChildren: () => DomesticHotelPagesModule },
      {
        path: 'int-hotel-list',
        data: preloadFrom('hotel'),
        loadChildren: () => abroad().then(m => m.IntHotelPagesModule),
      },
      {
        path: 'city-list',
        data: preloadFrom('hotel'),
        loadChildren: () => search().then(m => m.HotelCityListPageModule),
      },
      { path: 'map-list', loadChildren: () => search().then(m => m.HotelMapListPageModule) },
      { path: 'search-condition', loadChildren: () => search().then(m => m.HotelSearchPickerPageModule) },
      { path: 'side-selector', loadChildren: () => search().then(m => m.HotelSideSelectorPageModule) },
      {
        path: 'nation-list',
        loadChildren: () =>
          import('@app/people/fields/nation-list/nation-list.module').then(m => m.NationListPagePageModule),
      },
      {
        path: 'int-city-list',
        data: preloadFrom('hotel'),
        loadChildren: () => abroad().then(m => m.IntCityListPageModule),
      },
      {
        path: '',
        pathMatch: 'full',
        // With `pathMatch: 'full'`, this route matches when nothing follows the parent path. It
        // loads a standalone component, so it needs no module.
        loadComponent: () => import('./search/home/hotel-home.page').then(m => m.HotelHomePage),
      },
    ]),
  ],
})
export class HotelPageModule {}
