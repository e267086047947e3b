/*
 * Shows the refund page at the empty path and the shared statement route next to it. `pathMatch:
 * 'full'` limits the first route to a URL with nothing left to match.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { statementRoute } from '@app/shared/ui/statement/statement.route';
import { TrainOpeartionPageComponent } from './train-order-operation.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: TrainOpeartionPageComponent, pathMatch: 'full' },
      statementRoute,
    ]),
  ],
})
export class TrainOrderOperationPageModule {}
