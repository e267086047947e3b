import { inject, Pipe, PipeTransform } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { BudgetUnitResourceService } from '@app/shared/resources/budget-unit-resource.service';

@Pipe({ name: 'budgetName' })
export class BudgetNamePipe implements PipeTransform {
  private readonly budgets = inject(BudgetUnitResourceService);

  /**
   * Shows the name of the paying unit (预算单位) with this code. `unknown` is the text for a code that isn't on
   * the list of paying units.
   */
  transform(code: string | number, unknown = ''): Observable<string> {
    return this.budgets.getBudgetCnName(String(code ?? '')).pipe(map(name => name || unknown));
  }
}
