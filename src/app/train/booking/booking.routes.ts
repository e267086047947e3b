/*
 * Puts the train booking form and the pages around it under one lazy route module. The form has
 * the empty path, and the other pages are its siblings, not its children. Angular tries the routes
 * in order and takes the first match, so a new path must not repeat one from the shared route
 * lists.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { approvalListRoute, approvalPassengersRoute } from '@app/approval/approval-list.routes';
import { insuranceInfoRoute } from '@app/booking/insurance/insurance-info.route';
import { OrderSubmitLock } from '@app/booking/order-submit-lock';
import { invoiceRoute } from '@app/invoice/invoice.routes';
import { customFieldRoute } from '@app/people/fields/custom-field.route';
import { CustomizeFieldDataService } from '@app/people/fields/customize-field-data.service';
import { peoplePickerRoutes } from '@app/people/people-pickers.routes';
import { statementRoute } from '@app/shared/ui/statement/statement.route';
import { payRoutes, trainStopsRoute } from './pay/pay-and-outcome.routes';

/** Routes of the train booking form and of every page that it opens. */
@NgModule({
  imports: [
    RouterModule.forChild([
      {
        path: 'passenger-editor',
        loadComponent: () =>
          import('./passenger-editor/train-passenger-editor.page').then(m => m.TrainPassengerEditorPage),
      },
      ...peoplePickerRoutes,
      {
        path: 'frequent-travellers',
        loadChildren: () =>
          import('@app/people/travellers/frequent-traveller-list/frequent-traveller-list.module').then(
            m => m.FrequentTravellerListPageModule,
          ),
      },
      approvalListRoute,
      approvalPassengersRoute,
      customFieldRoute('customize-field', CustomizeFieldDataService),
      insuranceInfoRoute('insurance-info'),
      ...payRoutes,
      trainStopsRoute,
      invoiceRoute,
      statementRoute,
      {
        path: '',
        pathMatch: 'full',
        providers: [OrderSubmitLock],
        // `OrderSubmitLock` is provided on this route alone, so the sibling pages don't get this
        // instance. `pathMatch: 'full'` is needed because an empty path is otherwise a prefix of
        // every URL.
        loadComponent: () => import('./fill-order/train-fill-order.page').then(m => m.TrainFillOrderPage),
      },
    ]),
  ],
})
export class TrainFillOrderPageModule {}
