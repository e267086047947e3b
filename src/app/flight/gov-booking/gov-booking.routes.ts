/*
 * Puts together the child routes of government flight bookings as four routing modules: filling in
 * an order and changing one, each for business and for private trips. The module classes are
 * empty; what differs is the mix of passenger, pay and insurance routes, and the providers that
 * the two order forms bring with them.
 */
import { NgModule } from '@angular/core';
import { RouterModule, type Routes } from '@angular/router';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { customFieldRoute } from '@app/people/fields/custom-field.route';
import { changeOrderRoute } from '../booking/change-order/change-order.route';
import { fillOrderRoutes } from '../booking/fill-order/fill-order.routes';
import { insuranceInfoRoute } from '@app/booking/insurance/insurance-info.route';
import { gpFillOrderProviders, gpSkFillOrderProviders } from './fill-order/gov-fill-order.providers';
import { GovFlightChangeVariant } from './gov-flight-change-variant';
import { gpPassengerRoutes, gpSkPassengerRoutes } from './passengers/gov-passenger.routes';
import { GpFlightPayRoutes, GpSkFlightPayRoutes } from './pay.routes';

/**
 * The router takes the first route that matches, so a path in an earlier entry wins over the same
 * path in fillOrderRoutes.
 */
const onBusinessRoutes: Routes = [
  customFieldRoute('custom-field', CustomDataService),
  insuranceInfoRoute('insurance-info'),
  ...gpPassengerRoutes,
  ...GpFlightPayRoutes,
  ...fillOrderRoutes,
];

/**
 * The insurance page has the path "insurance" here but "insurance-info" in the business list, so
 * navigation must use the path of its own module.
 */
const onPrivateRoutes: Routes = [
  insuranceInfoRoute('insurance'),
  ...gpSkPassengerRoutes,
  ...GpSkFlightPayRoutes,
  ...fillOrderRoutes,
];

/**
 * The booking form of government users for business trips, and for private trips that replace a cancelled
 * order.
 */
@NgModule({
  imports: [RouterModule.forChild(onBusinessRoutes)],
  providers: gpFillOrderProviders,
})
export class GPFlightFillOrderPageModule {}

/** The booking form of government users for private trips. */
@NgModule({ imports: [RouterModule.forChild(onPrivateRoutes)], providers: gpSkFillOrderProviders })
export class GpSkFlightFillOrderPageModule {}

/**
 * Both change modules use GovFlightChangeVariant, so a change to that class affects business and
 * private trips alike.
 */
@NgModule({
  imports: [
    RouterModule.forChild([
      changeOrderRoute(GovFlightChangeVariant),
      ...GpFlightPayRoutes,
      insuranceInfoRoute('insurance-info'),
    ]),
  ],
})
export class GPFlightChangeOrderPageModule {}

@NgModule({
  imports: [RouterModule.forChild([changeOrderRoute(GovFlightChangeVariant), ...GpSkFlightPayRoutes])],
})
export class GpSkFlightChangeOrderPageModule {}
