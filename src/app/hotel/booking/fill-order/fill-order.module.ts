/*
 * Routes of the booking form. The empty path shows the form itself, and the other paths are its
 * siblings, so each opens as a page of its own. PlaceOrderService and OrderSubmitLock belong to
 * the form's route and not to its component, so they can outlive one opening of the form.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { approvalPassengersRoute } from '@app/approval/approval-list.routes';
import { OrderSubmitLock } from '@app/booking/order-submit-lock';
import { PlaceOrderService } from '@app/booking/place-order.service';
import { invoiceRoute } from '@app/invoice/invoice.routes';
import { customFieldRoute } from '@app/people/fields/custom-field.route';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';
import { hotelPayResultRoute } from '../booking.routes';
import { HotelFillOrderPage } from './hotel-fill-order.page';

/** The booking form and its child pages. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: '',
        pathMatch: 'full',
        component: HotelFillOrderPage,
        providers: [PlaceOrderService, OrderSubmitLock],
      },
      customFieldRoute('customize-field', CustomizeFieldDataService),
      {
        path: 'frequent-traveller-list',
        // Fetched only when the user first opens this list. A static import of the same module
        // would pull it into the form's own bundle.
        loadChildren: () =>
          import('@app/people/travellers/frequent-traveller-list/frequent-traveller-list.module').then(
            m => m.FrequentTravellerListPageModule,
          ),
      },
      hotelPayResultRoute,
      approvalPassengersRoute,
      invoiceRoute,
    ]),
  ],
})
export class HotelFillOrderPageModule {}
