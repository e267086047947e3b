/*
 * Maps the paths of one common order: its detail page, the invoice route, and the page of a single
 * traveller, which `openTraveller` pushes as `traveller-detail` and whose code is loaded
 * separately.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { invoiceRoute } from '@app/invoice/invoice.routes';
import { CommonOrderDetailPage } from './common-order-detail.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: CommonOrderDetailPage },
      invoiceRoute,
      {
        path: 'traveller-detail',
        loadComponent: () =>
          import('./common-order-traveler.component').then(m => m.CommonOrderTravelerComponent),
      },
    ]),
  ],
})
export class CommonOrderDetailModule {}
