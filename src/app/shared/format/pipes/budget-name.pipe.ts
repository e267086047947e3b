import { inject, Pipe, PipeTransform } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { BudgetUnitResourceService } from '@app/shared/resources/budget-unit-resource.service';

@Pipe({ name: 'budgetName' })
export class BudgetNamePipe implements PipeTransform {
  private readonly budgets = inject(BudgetUnitResourceService);

  /** `unknown` is the text for a unit that the list lacks, such as one found by a search. */
  transform(code: string | number, unknown = ''): Observable<string> {
    return this.budgets.getBudgetCnName(String(code ?? '')).pipe(map(name => name || unknown));
  }
}
