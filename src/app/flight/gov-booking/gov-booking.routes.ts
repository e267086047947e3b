import { NgModule } from '@angular/core';
import { RouterModule, type Route, type Routes } from '@angular/router';
import { CustomDataService } from '@app/people/fields/custom-data.service';
import { customFieldRoute } from '@app/people/fields/custom-field.route';
import { approvalListRoute } from '@app/approval/approval-list.routes';
import { peoplePickerRoutes } from '@app/people/people-pickers.routes';
import { insuranceInfoRoute } from '../shared/insurance/insurance-info.route';
import { comingRoute } from '@app/shared/ui/coming-area/coming-route';
import { GpCustomDataService } from './gp-custom-data.service';
import { GpFlightPayRoutes, GpSkFlightPayRoutes } from './pay.routes';

const bankRoute: Route = {
  path: 'bank',
  loadChildren: () => import('@app/people/fields/bank-list/bank-list.module').then(m => m.BankListPageModule),
};

// The pages of both fill orders that the voucher block opens.
const voucherRoutes: Routes = [
  { path: 'invoice', loadChildren: () => import('@app/invoice/invoice.module').then(m => m.InvoiceModule) },
  {
    path: 'address-editor',
    loadChildren: () =>
      import('@app/people/addresses/address-editor/address-editor.module').then(
        m => m.AddressEditorPageModule,
      ),
  },
];

const onBusinessRoutes: Routes = [
  customFieldRoute('custom-field', CustomDataService),
  insuranceInfoRoute('insurance-info'),
  ...peoplePickerRoutes,
  comingRoute('passenger-list', '选择乘机人'),
  {
    path: 'frequent-travellers',
    loadChildren: () =>
      import('@app/people/travellers/frequent-traveller-list/frequent-traveller-list.module').then(
        m => m.FrequentTravellerListPageModule,
      ),
  },
  approvalListRoute,
  {
    path: 'passenger-editor',
    children: [
      {
        path: 'budget',
        loadComponent: () =>
          import('@app/shared/ui/budget-list/budget-list.component').then(m => m.BudgetListComponent),
      },
      bankRoute,
      { ...comingRoute('', '编辑乘机人'), pathMatch: 'full' },
    ],
  },
  ...GpFlightPayRoutes,
  ...voucherRoutes,
  { ...comingRoute('', '填写订单'), pathMatch: 'full' },
];

const onPrivateRoutes: Routes = [
  { ...comingRoute('', '填写订单'), pathMatch: 'full' },
  insuranceInfoRoute('insurance'),
  {
    path: 'passenger-editor',
    children: [bankRoute, { ...comingRoute('', '编辑乘机人'), pathMatch: 'full' }],
  },
  ...GpSkFlightPayRoutes,
  ...voucherRoutes,
];

/** The fill order of government users on business. */
@NgModule({
  imports: [RouterModule.forChild(onBusinessRoutes)],
  providers: [{ provide: CustomDataService, useClass: GpCustomDataService }],
})
export class GPFlightFillOrderPageModule {}

/** The fill order of government users on private trips. */
@NgModule({ imports: [RouterModule.forChild(onPrivateRoutes)] })
export class GpSkFlightFillOrderPageModule {}

@NgModule({
  imports: [
    RouterModule.forChild([
      { ...comingRoute('', '确认改签'), pathMatch: 'full' },
      ...GpFlightPayRoutes,
      insuranceInfoRoute('insurance-info'),
    ]),
  ],
})
export class GPFlightChangeOrderPageModule {}

@NgModule({
  imports: [
    RouterModule.forChild([{ ...comingRoute('', '确认改签'), pathMatch: 'full' }, ...GpSkFlightPayRoutes]),
  ],
})
export class GpSkFlightChangeOrderPageModule {}
