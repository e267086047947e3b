import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { forkJoin } from 'rxjs';
import { LoadingService } from '@app/core/feedback/loading.service';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { injectLeavePage } from '@app/core/navigation/leave-page';
import { RouterService } from '@app/core/navigation/router.service';
import { injectColleagueList } from '@app/people/colleagues/colleague-list';
import { ColleagueSearchComponent } from '@app/people/colleagues/colleague-search/colleague-search.component';
import { ColleagueTicksComponent } from '@app/people/colleagues/colleague-ticks/colleague-ticks.component';
import { EmployeeManageHttpService } from '@app/people/colleagues/employee-manage-http.service';
import { PickHistory } from '@app/people/colleagues/recent-colleagues/pick-history';
import { RecentColleaguesComponent } from '@app/people/colleagues/recent-colleagues/recent-colleagues.component';
import type { EmployeeSimpleInfo, TravelEmployee } from '@app/people/records';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { HotelEmployeeMultipleService } from '../hotel-employee-multiple.service';
import { RoomChoice } from '../room-choice/room-choice';
import { RoomChoiceFootComponent } from '../room-choice/room-choice-foot.component';

const none = () => false;

/** Picks a colleague for each room. */
@Component({
  selector: 'app-employee-picker',
  imports: [
    ColleagueSearchComponent,
    ColleagueTicksComponent,
    IonContent,
    IonFooter,
    RecentColleaguesComponent,
    RoomChoiceFootComponent,
    TitleBarComponent,
  ],
  templateUrl: './employee-picker.page.html',
})
export class EmployeePickerPage {
  private readonly logger = getLogger('EmployeePickerPage');
  private readonly guestData = inject(HotelEmployeeMultipleService);
  private readonly employees = inject(EmployeeManageHttpService);
  private readonly loading = inject(LoadingService);
  private readonly router = inject(RouterService);
  private readonly leave = injectLeavePage();
  private readonly destroyRef = inject(DestroyRef);

  private readonly passedGuests = this.guestData.selectedEmployees;
  protected readonly choice = new RoomChoice<EmployeeSimpleInfo>(
    this.guestData.roomCount,
    this.passedGuests,
    ({ employeeId }) => employeeId,
  );
  protected readonly history = new PickHistory('hotel_employee_list');
  protected readonly list = injectColleagueList(none);
  /**
   * True from the tap on the confirm button. It stays true after a success, so that a second tap while the
   * page closes doesn't return the guests twice.
   */
  private isConfirming = false;

  ionViewWillEnter(): void {
    // The user may come back from the page that adds a colleague. The recent colleagues are shown above the
    // list, and would push it down if they came later.
    void this.history.load(none).finally(() => this.list.refresh());
  }

  protected add(): void {
    void this.router.navigateForward('customer-editor', true, { queryParams: { mode: 'add' } });
  }

  protected confirm(): void {
    if (this.isConfirming || !this.choice.checkComplete()) return;
    this.isConfirming = true;
    const records$ = forkJoin(this.choice.ids().map(id => this.employees.getEmployeeForTravelInfo(id)));
    this.loading
      .cover('请求选中入住人详情', records$)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: records => this.returnSelection(records),
        error: (error: unknown) => {
          this.isConfirming = false;
          BusinessErrorHandler.handleError(error, 'getEmployeeForTravelInfo', this.logger);
        },
      });
  }

  private returnSelection(records: TravelEmployee[]): void {
    // Several booking forms can be open, in different tabs of the tab bar. All of them receive the chosen
    // guests, but a form ignores them unless `selectedEmployees` is the list that the form itself has passed
    // to this page. Another form may have replaced the list since this page opened, so set it again.
    this.guestData.selectedEmployees = this.passedGuests;
    this.guestData.updateSelectedEmployees(records);
    void this.history.remember(this.choice.guests());
    void this.leave();
  }
}
