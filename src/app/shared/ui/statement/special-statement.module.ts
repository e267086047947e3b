import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SpecialStatementComponent } from './special-statement.component';

/** Loaded by `statementRoute`. */
@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: SpecialStatementComponent }])],
})
export class SpecialStatementModule {}
