import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SpecialStatementComponent } from './special-statement.component';

/** The page with the app's legal texts. `statementRoute` loads this module. */
@NgModule({
  imports: [RouterModule.forChild([{ path: '', pathMatch: 'full', component: SpecialStatementComponent }])],
})
export class SpecialStatementModule {}
