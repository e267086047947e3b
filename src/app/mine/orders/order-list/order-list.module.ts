/*
 * Maps the empty child path to the order list page, so the parent route determines the URL.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { OrderListPage } from './order-list.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: OrderListPage }])],
})
export class OrderListModule {}
