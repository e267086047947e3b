import { Component, DestroyRef, type OnInit, computed, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, checkmarkOutline } from 'ionicons/icons';
import { filter, map, take } from 'rxjs';
import { PeoplePicking } from '@app/booking/people-picking';
import type { NamesOfOne } from '@app/booking/order-fingerprint';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { getLogger } from '@app/core/logging/logger';
import { RouterService } from '@app/core/navigation/router.service';
import { AuthService } from '@app/core/session/auth.service';
import type { EmployeeSimpleInfo, FrequentTraveller } from '@app/people/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { MovingRowsDirective } from '@app/shared/ui/moving-rows/moving-rows.directive';
import type { CommonFlightPassenger, PassengerListItem } from '../../booking-records';
import type { IntFlightRouteRef } from '../../search-records';
import { CommonFlightPassengerService } from '../common-flight-passenger.service';
import { CommonFlightSelectService } from '../common-flight-select.service';
import { buildPassengerListItems } from '../passenger-rules';
import { ChosenPassengers } from './chosen-passengers';
import { CommonFlightPassengerComponent } from './common-flight-passenger.component';

/** The passengers of the booking form: employees for business trips, frequent travellers for private ones. */
@Component({
  selector: 'app-common-flight-passengers',
  imports: [CommonFlightPassengerComponent, IonIcon, MovingRowsDirective, ThrottleClickDirective],
  templateUrl: './common-flight-passengers.component.html',
  styleUrl: './common-flight-passengers.component.scss',
  host: { class: 'mvr-group' },
})
export class CommonFlightPassengersComponent implements OnInit {
  private readonly logger = getLogger('CommonFlightPassengersComponent');
  private readonly service = inject(CommonFlightPassengerService);
  private readonly selects =
    inject<CommonFlightSelectService<readonly EmployeeSimpleInfo[]>>(CommonFlightSelectService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly auth = inject(AuthService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly picking = new PeoplePicking();

  readonly isOnBusiness = input(true);
  /** First day of the journey. */
  readonly depatureDate = input<string>();
  /** Day on which the last flight lands. */
  readonly lastDay = input<string>();
  readonly routes = input<readonly IntFlightRouteRef[]>([]);
  /** The number of seats left, which limits how many passengers the user can choose. */
  readonly maxSelect = input(9);
  /** Emits the data of the chosen passengers after each change. Leaves out data that are still loading. */
  readonly change = output<CommonFlightPassenger[]>();

  protected readonly chosen = new ChosenPassengers(() => ({
    departureDate: this.depatureDate(),
    lastDay: this.lastDay(),
    routes: this.routes(),
  }));
  /** The people whose names the form offers. Undefined until they have loaded; empty if that has failed. */
  protected readonly passengerList = signal<readonly PassengerListItem[] | undefined>(undefined);
  protected readonly canBookingForOthers = signal(true);
  private readonly freePlaces = computed(() => this.maxSelect() - this.chosen.ids().length);
  /**
   * The ids of the passengers who were already chosen when this booking form opened the list of colleagues.
   * The form puts the same array into `selects.heldIds`.
   *
   * If a booking form in another tab of the tab bar then opens the list, it puts its own array there. The
   * colleagues that the user chooses now are for that form, so this one ignores them.
   */
  private heldIds?: readonly string[];
  /** The passenger whom the user last opened in the passenger editor from this booking form. */
  private edited?: CommonFlightPassenger;

  constructor() {
    addIcons({ addOutline, checkmarkOutline });
    this.chosen.changed$.pipe(takeUntilDestroyed()).subscribe(records => this.change.emit(records));
    this.selects
      .watchSelect()
      .pipe(
        filter(() => this.selects.heldIds === this.heldIds),
        takeUntilDestroyed(),
      )
      .subscribe(colleagues => this.selectPassengerFromList(colleagues));
    this.service
      .watchPassengerUpdate()
      .pipe(takeUntilDestroyed())
      .subscribe(passenger => this.takeEdited(passenger));
  }

  ngOnInit(): void {
    this.service
      .getPassengerList(this.isOnBusiness())
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: list => this.passengerList.set(list),
        error: (error: unknown) => {
          this.logger.warn('getPassengerList', error);
          this.passengerList.set([]);
        },
      });
    this.service.canBookingForOthers
      .pipe(take(1), takeUntilDestroyed(this.destroyRef))
      .subscribe(isAllowed => {
        this.canBookingForOthers.set(isAllowed);
        if (isAllowed) return;
        // The user may book only for themselves: remove passengers chosen before the travel policy loaded.
        for (const id of this.chosen.ids()) this.chosen.remove(id);
        this.fillSelf();
      });
  }

  /** Returns the passengers for the order request. Returns none if one of them is incomplete. */
  getPlacePassengers(): CommonFlightPassenger[] {
    // Users who may book only for themselves have no button to add a passenger. If their own data failed to
    // load, load them again here.
    if (!this.canBookingForOthers() && !this.chosen.ids().length) this.fillSelf();
    const isComplete = this.chosen.list().every(({ checkResult }) => checkResult?.valid);
    return isComplete ? this.chosen.records() : [];
  }

  /**
   * Returns all names under which the order list may show each passenger. If the response to an order gets
   * lost, the app finds the order in that list by these names and the flights.
   */
  getNames(): NamesOfOne[] {
    return this.chosen
      .list()
      .map(({ nameCn, nameEn, record }) => [nameCn, nameEn, record && NameUtils.getName(record, true)]);
  }

  protected select(passenger: PassengerListItem): void {
    if (this.chosen.ids().includes(passenger.passengerId)) this.chosen.remove(passenger.passengerId);
    else if (this.freePlaces() > 0) this.chosen.add([passenger]);
    else void this.alert.showAlertWithSingleButton({ message: `最多选${this.maxSelect()}个乘客` });
  }

  protected clickMore(): void {
    if (this.freePlaces() <= 0) {
      void this.alert.showAlertWithSingleButton({ message: '乘客已选满' });
      return;
    }
    const ignoreIds = this.chosen.ids();
    const queryParams = {
      isOnBusiness: this.isOnBusiness(),
      ignoreIds,
      from: 'fill-order',
      isFlight: true,
      maxSelect: this.freePlaces(),
    };
    if (this.isOnBusiness()) {
      this.heldIds = this.selects.heldIds = [...ignoreIds];
      void this.router.push('employee-list', { queryParams });
    } else {
      this.picking
        .pickTravellers(ignoreIds, 'traveller-list', queryParams)
        .subscribe(travellers => this.selectPassengerFromList(travellers));
    }
  }

  protected editPassenger(passenger: CommonFlightPassenger): void {
    this.edited = passenger;
    const queryParams = { mode: 'Edit', passenger, isOnBusiness: this.isOnBusiness() };
    void this.router.push('passenger-editor', { queryParams });
  }

  private selectPassengerFromList(people: readonly (EmployeeSimpleInfo | FrequentTraveller)[]): void {
    const ids = this.chosen.ids();
    const added = buildPassengerListItems(people).filter(({ passengerId }) => !ids.includes(passengerId));
    const free = Math.max(0, this.freePlaces());
    // Add only as many passengers as there are seats left. The page with the list of people has a limit, too,
    // but that limit is out of date if the user reopened the page by the browser's "forward" button.
    if (added.length > free) void this.toast.showToast(`最多选${this.maxSelect()}个乘客`);
    this.chosen.add(added.slice(0, free));
  }

  /**
   * Replaces a passenger by the record that the user has saved in the passenger editor. Does nothing if
   * another booking form opened the editor: both forms may have the same passenger, but with different
   * departments or projects.
   */
  private takeEdited(passenger: object): void {
    if (this.edited && this.service.getEdited(this.edited) === passenger)
      this.chosen.replace(passenger as CommonFlightPassenger);
  }

  private fillSelf(): void {
    this.auth.loginUserInfo
      .pipe(
        take(1),
        map(user => ({ ...user, employeeId: user.id })),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(user => this.selectPassengerFromList([user]));
  }
}
