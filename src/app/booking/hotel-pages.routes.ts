import type { Routes } from '@angular/router';

/** The hotel list and its rooms, for addresses outside the hotel's own. */
export const hotelPagesRoutes: Routes = [
  {
    path: 'list',
    loadChildren: () => import('@app/hotel/hotel.routes').then(m => m.DomesticHotelPagesModule),
  },
  {
    path: 'room-list',
    loadChildren: () =>
      import('@app/hotel/search/room-list/room-list.routes').then(m => m.HotelRoomListPageModule),
  },
];
