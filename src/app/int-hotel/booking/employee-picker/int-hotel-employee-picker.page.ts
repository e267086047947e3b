/*
 * Lets the user pick a colleague as a guest, or go on to create a new one. The page takes the
 * pending request from IntHotelEmployeeService when it opens, and passes it back with the id of
 * the chosen colleague before it closes. The search field and the choice below it share one list
 * object, so a search in the header changes what the content shows.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { RouterService } from '@app/core/navigation/router.service';
import { ColleagueChoiceComponent } from '@app/people/colleagues/colleague-choice/colleague-choice.component';
import { injectColleagueList } from '@app/people/colleagues/colleague-list';
import { ColleagueSearchComponent } from '@app/people/colleagues/colleague-search/colleague-search.component';
import { PickHistory } from '@app/people/colleagues/recent-colleagues/pick-history';
import type { EmployeeSimpleInfo } from '@app/people/records';
import { OneAtATime } from '@app/shared/format/one-at-a-time';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { IntHotelEmployeeService } from '../guests/int-hotel-employee.service';

/** Chooses the colleague for one place in a room. */
@Component({
  selector: 'app-int-hotel-employee-picker',
  imports: [ColleagueChoiceComponent, ColleagueSearchComponent, IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="选择入住人">
      <app-colleague-search [list]="list" (add)="add()" />
    </ion-header>
    <ion-content>
      <app-colleague-choice
        birthdayFormat="YYYY年MM月DD日"
        [list]="list"
        [history]="history"
        (pick)="pick($event)"
      />
    </ion-content>
  `,
})
export class IntHotelEmployeePickerPage {
  private readonly employees = inject(IntHotelEmployeeService);
  private readonly router = inject(RouterService);

  /**
   * Read once, when the page is created, and handed back in pick, so the answer belongs to the
   * place for which the page was opened.
   */
  private readonly answer$ = this.employees.employee$;
  private readonly addedIds = this.employees.addedIds;
  /**
   * Tells the history and the list which colleagues are already guests, by the ids known when the
   * page opened.
   */
  private readonly isAdded = (id: string) => this.addedIds.includes(id);

  protected readonly history = new PickHistory('int_hotel_empoyee_list');
  protected readonly list = injectColleagueList(this.isAdded);
  /**
   * Shared by pick and add, so that both kinds of tap go through the same queue.
   */
  private readonly steps = new OneAtATime();
  private readonly leave = injectLeavePage();

  constructor() {
    // The recent colleagues are shown above the list, and would push it down if they came later.
    void this.history.load(this.isAdded).finally(() => this.list.search());
  }

  protected pick(row: EmployeeSimpleInfo): void {
    void this.steps.run(() => {
      // Not awaited: storing the history doesn't delay the return to the form.
      void this.history.remember([row]);
      // Must come before leaving, as the form gets its guest through this call.
      this.employees.selectEmployee(row.employeeId, this.answer$);
      return this.leave();
    });
  }

  protected add(): void {
    // The editor compares this value with 'add' and then starts with an empty form instead of a
    // guest.
    const queryParams = { mode: 'add' };
    void this.steps.run(() =>
      this.router.navigateForward('int-hotel-employee-editor', true, { queryParams }),
    );
  }
}
