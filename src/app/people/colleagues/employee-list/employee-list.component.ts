/*
 * Lets the user tick colleagues from a searchable list and from recent picks, up to a limit given
 * in the URL. Both sources feed one selection, and a colleague shown among the recent picks is
 * left out of the main list. A passenger reported by the passenger service is put on top of the
 * list and passed to tick. Finishing publishes the selection through a shared service, stores it
 * as recent picks and goes back.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { ToastService } from '@app/core/feedback/toast.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import { CommonFlightPassengerService } from '@app/int-flight/common-flight-passenger.service';
import { CommonFlightSelectService } from '@app/int-flight/common-flight-select.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { OrvoSearchBarComponent } from '@app/shared/ui/orvo-search-bar/orvo-search-bar.component';
import { PagedListComponent } from '@app/shared/ui/paged-list/paged-list.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { newColleagueList } from '../colleague-list';
import { PickHistory } from '../recent-colleagues/pick-history';
import { RecentColleaguesComponent } from '../recent-colleagues/recent-colleagues.component';
import type { EmployeeSimpleInfo } from '../../records';

/** Picks several colleagues at once. */
@Component({
  selector: 'app-employee-list',
  imports: [
    IonButton,
    IonButtons,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonItem,
    IonList,
    NamePipe,
    OrvoSearchBarComponent,
    PagedListComponent,
    RecentColleaguesComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './employee-list.component.html',
  styleUrl: '../colleagues.scss',
})
export class EmployeeListComponent {
  private readonly logger = getLogger('EmployeeListComponent');
  private readonly choices = inject(CommonFlightSelectService);
  private readonly router = inject(RouterService);
  private readonly toast = inject(ToastService);
  private readonly params = inject(ActivatedRoute).snapshot.queryParams;
  /**
   * Query parameters are text, so "3" becomes 3. Without the parameter the limit is Infinity,
   * which no selection reaches.
   */
  private readonly maxSelect = Number(this.params['maxSelect'] ?? Infinity);
  /**
   * The router gives a string for a parameter that occurs once and an array for a repeated one.
   * Wrapping and flattening turns "a" into ["a"], keeps ["a", "b"] as it is, and makes a missing
   * parameter an empty list.
   */
  private readonly ignoredIds: readonly string[] = [this.params['ignoreIds'] ?? []].flat();

  /**
   * Undefined until the user information arrives. canAdd is false until then.
   */
  private readonly user = toSignal(inject(AuthService).loginUserInfo);

  protected readonly history = new PickHistory('employee-history-key');
  /** A colleague among the recent picks stands only there. */
  protected readonly list = newColleagueList(
    id => this.isIgnored(id) || this.history.rows().some(row => row.employeeId === id),
    this.logger,
  );
  /** In the order in which they were ticked. */
  protected readonly selected = signal<readonly EmployeeSimpleInfo[]>([]);
  /**
   * Ids are compared instead of rows, because the same colleague may come as different objects
   * from the list, the recent picks and the passenger service.
   */
  protected readonly selectedIds = computed(() => this.selected().map(({ employeeId }) => employeeId));
  /**
   * Government users may always add someone, others need the permission in their booking
   * configuration. With a limit of 2 and two people ticked it is false for everyone, since a new
   * colleague couldn't be ticked any more.
   */
  protected readonly canAdd = computed(() => {
    const { corpConfig, employeeBookingConfig } = this.user() ?? {};
    const isAllowed = corpConfig?.corpType === 'Government' || !!employeeBookingConfig?.canCreateNewEmployee;
    return isAllowed && this.selected().length < this.maxSelect;
  });

  constructor() {
    inject(CommonFlightPassengerService)
      .watchPassengerUpdate()
      .pipe(takeUntilDestroyed())
      .subscribe(employee => {
        this.list.update(rows => [employee, ...rows]);
        this.tick(employee);
      });
    // The search waits for the recent picks, because the list's filter reads them to leave those
    // colleagues out. Using finally starts the search even if loading the picks fails.
    void this.history.load(id => this.isIgnored(id)).finally(() => this.list.search());
  }

  /** Returns whether the colleague is ticked now. */
  protected tick(row: EmployeeSimpleInfo): boolean {
    // A second tap removes the tick. This check comes before the limit, so that people can still
    // be removed when the selection is full.
    if (this.selectedIds().includes(row.employeeId)) {
      this.selected.update(rows => rows.filter(({ employeeId }) => employeeId !== row.employeeId));
      return false;
    }
    // With a limit of 3 the fourth tap only shows the message. The result false tells the caller
    // that the row is still unticked.
    if (this.selected().length >= this.maxSelect) {
      void this.toast.showToast(`最多选择${this.maxSelect}人`);
      return false;
    }
    this.selected.update(rows => [...rows, row]);
    return true;
  }

  protected add(): void {
    const queryParams = { mode: 'Add', isOnBusiness: this.params['isOnBusiness'] };
    // Nothing is returned from this navigation. A passenger saved meanwhile arrives through the
    // subscription in the constructor, which stays active while this page exists.
    void this.router.navigateForward('passenger-editor', true, { queryParams });
  }

  protected done(): void {
    // The selection is published before the navigation starts. An empty selection is published
    // too.
    this.choices.select(this.selected());
    // Not awaited, so storing the picks doesn't delay the way back.
    void this.history.remember(this.selected());
    void this.router.back();
  }

  private isIgnored(employeeId: string): boolean {
    return this.ignoredIds.includes(employeeId);
  }
}
