/*
 * Routes the empty path to `NationListPage`, and only when no further path segments follow.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { NationListPage } from './nation-list.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: NationListPage }])],
})
export class NationListPagePageModule {}
