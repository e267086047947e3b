import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { filter } from 'rxjs';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { includesId } from '@app/core/navigation/same-id';
import { AuthService } from '@app/core/session/auth.service';
import { CommonFlightPassengerService } from '../common-flight-passenger.service';
import { CommonFlightSelectService } from '../common-flight-select.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { injectColleagueList } from '@app/people/colleagues/colleague-list';
import { ColleagueTicksComponent } from '@app/people/colleagues/colleague-ticks/colleague-ticks.component';
import { PickHistory } from '@app/people/colleagues/recent-colleagues/pick-history';
import { RecentColleaguesComponent } from '@app/people/colleagues/recent-colleagues/recent-colleagues.component';
import type { EmployeeSimpleInfo } from '@app/people/records';

/** The page on which the user chooses colleagues as passengers. */
@Component({
  selector: 'app-employee-list',
  imports: [
    ColleagueTicksComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    OrvoSearchBarComponent,
    RecentColleaguesComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './employee-list.component.html',
})
export class EmployeeListComponent {
  private readonly choices = inject(CommonFlightSelectService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  private readonly maxSelect = Number(this.params['maxSelect'] ?? Infinity);
  private readonly ignoredIds: readonly string[] = [this.params['ignoreIds'] ?? []].flat();

  private readonly heldIds = this.choices.heldIds;
  private readonly user = toSignal(inject(AuthService).loginUserInfo);

  protected readonly history = new PickHistory('employee-history-key');
  /**
   * The colleagues to choose from. Left out are those who are already in the booking, and those whom the page
   * shows separately as recently chosen.
   */
  protected readonly list = injectColleagueList(
    id => this.isIgnored(id) || this.history.rows().some(row => row.employeeId === id),
  );
  /** The ticked colleagues, in the order in which the user ticked them. */
  protected readonly selected = signal<readonly EmployeeSimpleInfo[]>([]);
  protected readonly selectedIds = computed(() => this.selected().map(({ employeeId }) => employeeId));
  protected readonly canAdd = computed(() => {
    const { corpConfig, employeeBookingConfig } = this.user() ?? {};
    const isAllowed = corpConfig?.corpType === 'Government' || !!employeeBookingConfig?.canCreateNewEmployee;
    return isAllowed && this.selected().length < this.maxSelect;
  });

  constructor() {
    inject(CommonFlightPassengerService)
      .watchPassengerUpdate()
      .pipe(
        filter(passenger => 'id' in passenger),
        takeUntilDestroyed(),
      )
      .subscribe(employee => {
        this.list.update(rows => [employee, ...rows]);
        this.tick(employee);
      });
    void this.history.load(id => this.isIgnored(id)).finally(() => this.list.search());
  }

  /** Ticks or unticks a colleague. Returns true if the colleague is ticked now. */
  protected readonly tick = (row: EmployeeSimpleInfo): boolean => {
    if (this.selectedIds().includes(row.employeeId)) {
      this.selected.update(rows => rows.filter(({ employeeId }) => employeeId !== row.employeeId));
      return false;
    }
    if (this.selected().length >= this.maxSelect) {
      void this.toast.showToast(`最多选择${this.maxSelect}人`);
      return false;
    }
    this.selected.update(rows => [...rows, row]);
    return true;
  };

  protected add(): void {
    const queryParams = { mode: 'Add', isOnBusiness: this.params['isOnBusiness'] };
    void this.router.navigateForward('passenger-editor', true, { queryParams });
  }

  protected done(): void {
    // Booking forms can be open in several tabs of the tab bar, and all of them receive the chosen
    // colleagues. Only the form whose array is in `choices.heldIds` takes them. Put back the array of the
    // form that opened this page: the user may since have opened the same page from a form in another tab.
    this.choices.heldIds = this.heldIds;
    this.choices.select(this.selected());
    void this.history.remember(this.selected());
    void this.router.back();
  }

  private isIgnored(employeeId: string): boolean {
    return includesId(this.ignoredIds, employeeId);
  }
}
