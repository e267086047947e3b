import { inject, Pipe, PipeTransform } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { BudgetUnitResourceService } from '@app/shared/resources/budget-unit-resource.service';

@Pipe({ name: 'budgetName' })
export class BudgetNamePipe implements PipeTransform {
  private readonly budgets = inject(BudgetUnitResourceService);

  /** `unknown` is returned if the list of budget units doesn't contain the code. */
  transform(code: string | number, unknown = ''): Observable<string> {
    return this.budgets.getBudgetCnName(String(code ?? '')).pipe(map(name => name || unknown));
  }
}
