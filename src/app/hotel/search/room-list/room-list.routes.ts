import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PermissionGuard } from '@app/core/navigation/guards';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';

/** The rooms of a hotel, with the pages that a booking opens beside the fill order. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        canActivate: [PermissionGuard],
        canActivateChild: [PermissionGuard],
        loadComponent: () => import('./hotel-room-list.page').then(m => m.HotelRoomListPage),
      },
      comingRoute('fill-order', '填写订单'),
      {
        path: 'photo-list',
        loadComponent: () => import('../photos/hotel-photo-list.page').then(m => m.HotelPhotoListPage),
      },
      {
        path: 'photo-preview',
        loadChildren: () =>
          import('@app/shared/ui/photo-preview/photo-preview.module').then(m => m.PhotoPreviewPageModule),
      },
      { path: 'map', loadComponent: () => import('../map/hotel-map.page').then(m => m.HotelMapPage) },
    ]),
  ],
})
export class HotelRoomListPageModule {}
