import type { Routes } from '@angular/router';

/** The hotel list and its rooms, for the addresses that lie outside `hotel/`. */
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
