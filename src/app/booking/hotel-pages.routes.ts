import type { Routes } from '@angular/router';

/** Extra URLs of the hotel list and the room list. No page of the app opens these URLs, but a link may. */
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
