import { inject, Pipe, PipeTransform } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { BudgetUnitResourceService } from '@app/shared/resources/budget-unit-resource.service';

@Pipe({ name: 'budgetName' })
export class BudgetNamePipe implements PipeTransform {
  private readonly budgets = inject(BudgetUnitResourceService);

  /** `unknown` stands for a unit that a search has found, and the list lacks. */
  transform(code: string | number, unknown = ''): Observable<string> {
    return this.budgets.getBudgetCnName(String(code ?? '')).pipe(map(name => name || unknown));
  }
}
