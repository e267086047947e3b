/*
 * Routes the empty path to the seat page, only if no URL segment is left, and adds the shared
 * statement route.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { statementRoute } from '@app/shared/ui/statement/statement.route';
import { TrainSeatPage } from './train-seat.page';

@NgModule({
  imports: [
    RouterModule.forChild([{ path: '', pathMatch: 'full', component: TrainSeatPage }, statementRoute]),
  ],
})
export class TrainSeatPageModule {}
