import { inject, Pipe, PipeTransform } from '@angular/core';
import type { Observable } from 'rxjs';
import { BudgetUnitResourceService } from '@app/shared/resources/budget-unit-resource.service';

@Pipe({ name: 'budgetName' })
export class BudgetNamePipe implements PipeTransform {
  private readonly budgets = inject(BudgetUnitResourceService);

  transform(code: string | number): Observable<string> {
    return this.budgets.getBudgetCnName(String(code ?? ''));
  }
}
