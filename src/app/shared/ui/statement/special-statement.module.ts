import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SpecialStatementComponent } from './special-statement.component';

/** For the "statement" routes of several areas. */
@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: SpecialStatementComponent }])],
})
export class SpecialStatementModule {}
