/*
 * Maps the paths below an order to its pages and loads the code of most of them on demand. The
 * refund pages reach each other and the payment result by these path names, which the refund
 * service passes to the router as strings, so a path renamed here must be renamed there too. The
 * result page is registered under two paths through the same function.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { invoiceRoute } from '@app/invoice/invoice.routes';
import { intHotelPayResultRoute } from '../booking/booking.routes';

/** The order detail page and its child pages. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('./order-detail/int-hotel-order-detail.page').then(m => m.IntHotelOrderDetailPage),
      },
      {
        path: 'int-hotel-guest-info',
        loadComponent: () =>
          import('./guest-info/int-hotel-guest-info.page').then(m => m.IntHotelGuestInfoPage),
      },
      intHotelPayResultRoute('pay-result'),
      intHotelPayResultRoute('int-hotel-pay-result'),
      {
        path: 'refund-selection',
        loadComponent: () =>
          import('./refund/int-hotel-refund-selection.page').then(m => m.IntHotelRefundSelectionPage),
      },
      {
        path: 'part-selection',
        // Opened from the refund selection page with the chosen nights in the query parameters.
        loadComponent: () =>
          import('./refund/int-hotel-refund-part-selection.page').then(
            m => m.IntHotelRefundPartSelectionPage,
          ),
      },
      {
        path: 'refund-confirm',
        loadComponent: () =>
          import('./refund/int-hotel-refund-confirm.page').then(m => m.IntHotelRefundConfirmPage),
      },
      {
        path: 'int-hotel-detail',
        // This entry loads a module with routes of its own, so further path segments are matched
        // there.
        loadChildren: () => import('../int-hotel.routes').then(m => m.IntHotelDetailPageModule),
      },
      {
        path: 'map',
        loadComponent: () => import('../search/map/int-hotel-map.page').then(m => m.IntHotelMapPage),
      },
      invoiceRoute,
    ]),
  ],
})
export class IntHotelOrderDetailPageModule {}
