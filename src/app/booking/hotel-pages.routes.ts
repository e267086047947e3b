import type { Routes } from '@angular/router';

/** Routes of the hotel list and the room list. The home tabs and the pay page of flights include them. */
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
