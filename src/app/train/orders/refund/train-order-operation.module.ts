import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TrainOpeartionPageComponent } from './train-order-operation.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: TrainOpeartionPageComponent, pathMatch: 'full' },
      {
        path: 'statement',
        loadChildren: () =>
          import('@app/shared/ui/statement/special-statement.module').then(m => m.SpecialStatementModule),
      },
    ]),
  ],
})
export class TrainOrderOperationPageModule {}
