import { NgModule, inject } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  Router,
  RouterModule,
  type RouterStateSnapshot,
  type Routes,
} from '@angular/router';
import { trimLastSegment } from '@app/core/navigation/paths';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { customFieldRoute } from '@app/people/fields/custom-field.route';
import { FlightFillOrderService } from '../booking/fill-order/flight-fill-order.service';
import { fillOrderRoutes } from '../booking/fill-order/fill-order.routes';
import { passengerRoutes } from '../booking/passenger-editor/passenger.routes';
import { insuranceInfoRoute } from '@app/booking/insurance/insurance-info.route';
import { changeOrderRoute } from '../booking/change-order/change-order.route';
import { TmcFlightChangeVariant } from '../booking/change-order/flight-change-variant';
import { fillOrderProviders } from './fill-order/fill-order.providers';
import { tmcFlightPayRoutes } from './pay.routes';

const bookingRoutes: Routes = [
  customFieldRoute('custom-field', CustomDataService),
  insuranceInfoRoute('insurance-info'),
  ...passengerRoutes({
    loadComponent: () =>
      import('./passenger-editor/flight-passenger-editor.page').then(
        m => m.FlightPassengerEditorPageComponent,
      ),
  }),
  {
    path: 'overrun',
    // The page `overrun` shows how the chosen flights violate the travel policy, and sends the order. The
    // browser's "forward" button could reopen it with an older order request. Then the booking form opens
    // instead.
    canActivate: [
      ({ queryParams }: ActivatedRouteSnapshot, { url }: RouterStateSnapshot) =>
        queryParams['bookingParams'] === inject(FlightFillOrderService).overrunRequest ||
        inject(Router).parseUrl(trimLastSegment(url)),
    ],
    loadComponent: () => import('./overrun/overrun-info.page').then(m => m.OverrunInfoPage),
  },
  ...tmcFlightPayRoutes,
  ...fillOrderRoutes,
];

/** The corporate booking form and all pages that it opens. */
@NgModule({ imports: [RouterModule.forChild(bookingRoutes)], providers: fillOrderProviders })
export class TmcFlightFillOrderPageModule {}

/**
 * The page where the user checks a ticket change of a corporate order before requesting it, and all pages
 * that it opens.
 */
@NgModule({
  imports: [
    RouterModule.forChild([
      changeOrderRoute(TmcFlightChangeVariant),
      ...tmcFlightPayRoutes,
      insuranceInfoRoute('insurance-info'),
    ]),
  ],
})
export class TmcFlightChangeOrderPageModule {}
