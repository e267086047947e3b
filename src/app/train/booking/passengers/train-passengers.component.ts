/*
 * Shows the passengers of a booking as cards and turns clicks into calls on the passenger service,
 * which owns the list. Adding has to pass two limits, the tickets left and a fixed maximum, before
 * a picker opens; the picked people come back through a subscription and go into the service.
 * Editing hands the passenger and the trip's settings to another page, and removing waits for a
 * confirmation. The travel type, the policy and `useExternalParams` decide whether passengers can
 * be added or removed, and which picker opens.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { PassengerCardComponent } from '@app/booking/passenger-card/passenger-card.component';
import { PeoplePicking } from '@app/booking/people-picking';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { kindOfRailDoc } from '@app/shared/format/documents/rail-documents';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import type { TrainPassenger } from '../../booking-records';
import { TrainTravelTypeService } from '../train-travel-type.service';
import { TrainFillOrderPassengerService } from './train-fill-order-passenger.service';
import { type PassengerPolicy, isTooYoung } from './train-passengers';

/**
 * Counts the passengers already in the list, too, and applies even if more tickets are left.
 */
const maxPassengers = 5;

/** The passengers of the booking form, with buttons to add, remove and edit them. */
@Component({
  selector: 'app-train-passengers',
  imports: [AsyncPipe, DictValuePipe, PassengerCardComponent, ThrottleClickDirective],
  template: `
    @if (canSelectPassenger()) {
      <button type="button" class="mvr-plain-button mvr-between head" (throttleClick)="addPassenger()">
        <b>乘客</b>
        <span class="add">选择乘客</span>
      </button>
    }
    @for (passenger of service.selectedPassengers(); track passenger.id; let index = $index) {
      <app-passenger-card
        [passenger]="{ ...passenger, docType: kindOf(passenger.docType) }"
        [problems]="problemsOf(passenger)"
        [canDelete]="canSelectPassenger()"
        (remove)="removeTraveler(index)"
        (edit)="editPassenger(passenger)"
      >
        @if (passenger.inValidDocMsg) {
          <p warning class="warning">
            {{ passenger.inValidDocMsg }}才可以用{{
              passenger.docType ?? '' | dictValue: 'TrainDocType' | async
            }}预订
          </p>
        }
      </app-passenger-card>
    }
  `,
  styles: `
    .head {
      width: 100%;
      min-height: 48px;
      padding: 0 16px;
    }
    b {
      font-size: 16px;
      font-weight: 600;
    }
    .add {
      color: var(--mvr-primary-text);
      font-size: 15px;
    }
    * + app-passenger-card {
      border-top: 1px solid var(--mvr-line);
    }
  `,
  host: { class: 'mvr-group', style: 'display: block' },
})
export class TrainPassengersComponent {
  /** Number of tickets left in the chosen seat class. */
  readonly seats = input(0);
  /**
   * Only handed on to the passenger editor. The service checks passengers against the date that
   * its own `setup` received.
   */
  readonly departureDate = input('');
  /**
   * The empty default gives no permission to book for others. On a business trip the add button
   * therefore stays hidden until a policy arrives, unless `useExternalParams` is set.
   */
  readonly corpTrainPolicy = input<PassengerPolicy>({});
  /**
   * If true, passengers can be added whatever the policy says, and the `approval-passengers` page
   * supplies them, even on a private trip.
   */
  readonly useExternalParams = input(false);

  protected readonly service = inject(TrainFillOrderPassengerService);
  private readonly travelType = inject(TrainTravelTypeService);
  private readonly router = inject(RouterService);
  private readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);
  private readonly picking = new PeoplePicking();

  /** False if the user may book only for themselves. The user is then the only passenger in the form. */
  protected readonly canSelectPassenger = computed(
    () =>
      !this.travelType.isOnBusiness ||
      this.useExternalParams() ||
      !!this.corpTrainPolicy().canBookingForOthers,
  );

  /**
   * Templates reach only members of the class, so the imported function needs this field.
   */
  protected readonly kindOf = kindOfRailDoc;

  /**
   * A passenger who is too young gets that message alone, even if fields are missing as well.
   * Otherwise `errorMsg`, which names the missing fields, becomes a single problem. Without it the
   * list is empty.
   */
  protected problemsOf(passenger: TrainPassenger): string[] {
    if (isTooYoung(passenger)) return ['只支持成人订票'];
    return passenger.errorMsg ? [`请完善: ${passenger.errorMsg}`] : [];
  }

  protected addPassenger(): void {
    const heldIds = this.service.selectedPassengers().map(({ id }) => id);
    const seats = this.seats();
    // Checked before the maximum, so the ticket message wins if both limits are reached. As
    // `seats` defaults to 0, this is also the answer until the parent binds a number.
    if (seats <= heldIds.length) return void this.toast.showToast(`余票不足,只能选择${seats}位乘客`);
    if (heldIds.length >= maxPassengers) return void this.toast.showToast(`最多添加${maxPassengers}个乘客`);

    // Both checks have passed, so the result is at least 1. With 9 tickets and 2 passengers it is
    // min(9, 5) - 2 = 3.
    const placesLeft = Math.min(seats, maxPassengers) - heldIds.length;
    if (this.useExternalParams() || this.travelType.isOnBusiness) {
      const path = this.useExternalParams() ? 'approval-passengers' : 'employee-list';
      this.picking
        .pickColleagues(heldIds, path, this.corpTrainPolicy(), 'Train', placesLeft)
        .subscribe(picked => this.service.select(picked));
    } else {
      // On a private trip the user picks frequent travellers. Their records differ from those of
      // employees, so they enter the list through a separate method of the service.
      this.picking
        .pickTravellers(heldIds, 'frequent-travellers', {
          from: 'fill-order',
          isFlight: true,
          maxSelect: placesLeft,
        })
        .subscribe(picked => this.service.addFrequnceTraveller(picked));
    }
  }

  /**
   * Doesn't wait for a result: the editor returns the saved passenger through the service's
   * `update`, which finds it by id. On a private trip the editor gets an empty policy, so the
   * company's rules don't apply there.
   */
  protected editPassenger(passenger: TrainPassenger): void {
    const { isOnBusiness } = this.travelType;
    const queryParams = {
      passenger,
      departureDate: this.departureDate(),
      isOnBusiness,
      configStatus: isOnBusiness ? this.corpTrainPolicy() : {},
      useExternalParams: this.useExternalParams(),
    };
    void this.router.push('passenger-editor', { queryParams });
  }

  protected removeTraveler(index: number): void {
    void this.alert.showAlertWithCustomOptions({
      title: '确定删除该乘客？',
      noText: '取消',
      okText: '删除',
      // The list changes only here, after the user has confirmed. The index is the passenger's
      // position in the service's list, as the template's loop counts it.
      okCallback: () => this.service.remove(index),
    });
  }
}
