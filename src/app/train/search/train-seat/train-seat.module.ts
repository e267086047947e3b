import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TrainSeatPage } from './train-seat.page';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', pathMatch: 'full', component: TrainSeatPage },
      {
        path: 'statement',
        loadChildren: () =>
          import('@app/shared/ui/statement/special-statement.module').then(m => m.SpecialStatementModule),
      },
    ]),
  ],
})
export class TrainSeatPageModule {}
