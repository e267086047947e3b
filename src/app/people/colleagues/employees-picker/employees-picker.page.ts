import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ColleagueChoiceComponent } from '../colleague-choice/colleague-choice.component';
import { injectColleagueList } from '../colleague-list';
import { ColleagueSearchComponent } from '../colleague-search/colleague-search.component';
import { EmployeeManageHttpService } from '../employee-manage-http.service';
import { EmployeePickerService } from '../employee-picker.service';
import { PickHistory } from '../recent-colleagues/pick-history';
import type { EmployeeSimpleInfo } from '../../records';

/** The page on which the user selects a colleague for a booking or a travel approval. */
@Component({
  selector: 'app-employees-picker',
  imports: [ColleagueChoiceComponent, ColleagueSearchComponent, IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="选择员工">
      <app-colleague-search [list]="list" (add)="add()" />
    </ion-header>
    <ion-content>
      <app-colleague-choice [list]="list" [history]="history" [busyId]="pickedId()" (pick)="pick($event)" />
    </ion-content>
  `,
})
export class EmployeesPickerPage {
  private readonly logger = getLogger('EmployeePickerPage');
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly picker = inject(EmployeePickerService);
  private readonly router = inject(RouterService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly isHidden = (id: string) => this.picker.ignoreIds.includes(id);

  protected readonly history = new PickHistory('hotel_empoyee_list');
  protected readonly list = injectColleagueList(this.isHidden);
  /** The id of the selected colleague while their data loads. */
  protected readonly pickedId = signal('');

  constructor() {
    // The recent colleagues are shown above the list, and would push it down if they came later.
    void this.history.load(this.isHidden).finally(() => this.list.search());
  }

  protected pick(row: EmployeeSimpleInfo): void {
    if (this.pickedId()) return;
    this.pickedId.set(row.employeeId);
    void this.history.remember([row]);
    this.employees
      .getEmployeeForTravelInfo(row.employeeId)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: employee => {
          this.picker.selectEmployees([employee]);
          void this.router.back();
        },
        error: (error: unknown) => {
          this.pickedId.set('');
          BusinessErrorHandler.handleError(error, 'getEmployeeForTravelInfo', this.logger);
        },
      });
  }

  protected add(): void {
    // Does nothing once the user has selected a colleague: this page closes when the colleague's data has
    // loaded, and the page to add another one must not open meanwhile.
    if (this.pickedId()) return;
    void this.router.navigateForward('employee-editor', true, { queryParams: { mode: 'add' } });
  }
}
