/*
 * Maps the empty child path to the train list page, for a parent route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TrainListPageComponent } from './train-list.page';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: TrainListPageComponent }])],
})
export class TrainListPageModule {}
