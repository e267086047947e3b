/*
 * Routes the empty child path to `BankListPage`, for a parent route that loads this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { BankListPage } from './bank-list.page';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: BankListPage }])] })
export class BankListPageModule {}
