/*
 * Lets the user tick travellers from the travel approval and hands the ticked ones back to the
 * employee picker. The picker supplies the input too: the business type, the limit and the ids to
 * leave out. It must therefore be set up before this component is created, because the field
 * initialisers read the title, the limit and the flight flag once. The constructor starts the
 * load, ticking changes nothing but a list of ids, and `done` turns those ids into rows, checks
 * the limit and goes back.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { switchMap, take } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { EmployeePickerService } from '@app/people/colleagues/employee-picker.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { LoadedRecordComponent } from '@app/shared/ui/loaded-record/loaded-record.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { EmployeeLoginInfoService, SheetTraveller } from '../employee-login-info.service';

const titles: Record<string, string | undefined> = {
  Flight: '选择乘机人',
  IntFlight: '选择乘机人',
  Hotel: '选择入住人',
  IntHotel: '选择入住人',
  Train: '选择乘客',
};

/** Lists the travellers of the link login's travel approval. The user chooses who is booked. */
@Component({
  selector: 'app-approval-passenger-list',
  imports: [
    AsyncPipe,
    DictValuePipe,
    ErrorStatusComponent,
    IonButton,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonItem,
    IonList,
    LoadedRecordComponent,
    NamePipe,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './approval-passenger-list.component.html',
  styleUrl: './approval-passenger-list.component.scss',
})
export class ApprovalPassengerListComponent {
  private readonly picker = inject(EmployeePickerService);
  private readonly login = inject(EmployeeLoginInfoService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);
  private readonly maxSelection = this.picker.maxSelection;

  protected readonly isForFlight = this.picker.bizType === 'Flight';
  /**
   * 'Hotel' gives "选择入住人"; an unset type, or one that `titles` lacks, gives "选择员工".
   */
  protected readonly title = titles[this.picker.bizType ?? ''] ?? '选择员工';
  /**
   * `take(1)` keeps a later emission of the login info from starting a second request for the
   * list. The ids to ignore are read at each load, not once.
   */
  protected readonly list = new LoadedRecord(() =>
    this.login.getInfo(this.picker.bizType).pipe(
      take(1),
      switchMap(info => this.login.getEmployeeListInApprovalSheet(info, this.picker.ignoreIds, Infinity)),
    ),
  );
  protected readonly checkedIds = signal<readonly string[]>([]);

  constructor() {
    this.list.load();
  }

  /**
   * Removes the id before adding it, so no id occurs twice: with a and b ticked, ticking a again
   * gives b, a, and unticking it gives b.
   */
  protected check({ employeeId }: SheetTraveller, isChecked: boolean): void {
    this.checkedIds.update(ids => [
      ...ids.filter(id => id !== employeeId),
      ...(isChecked ? [employeeId] : []),
    ]);
  }

  /**
   * Replaces the whole selection and doesn't apply the limit, which is left to `done`. Before the
   * list has loaded, it selects nobody.
   */
  protected onAllCheckChange(isChecked: boolean): void {
    this.checkedIds.set(isChecked ? (this.list.value() ?? []).map(({ employeeId }) => employeeId) : []);
  }

  /**
   * Filters the loaded rows by id, so the picker gets the employees in the order of the list, not
   * in the order of ticking.
   */
  protected done(): void {
    const chosen = (this.list.value() ?? []).filter(({ employeeId }) =>
      this.checkedIds().includes(employeeId),
    );
    // With a limit of 5, five chosen employees pass. With six, the page stays open and keeps the
    // ticks, so the user can remove one.
    if (chosen.length > this.maxSelection) {
      void this.toast.showToast(`最多选择${this.maxSelection}个员工`);
      return;
    }
    this.picker.selectEmployees(chosen);
    void this.router.back();
  }
}
