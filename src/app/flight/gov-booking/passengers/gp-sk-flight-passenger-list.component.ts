/*
 * Lets a government user choose the passengers of a private trip from the travellers on file and
 * shows the chosen ones as cards. Names flow from the frequent traveller service into the
 * shortcuts, and a tap goes through the picking class to the passenger service. Its signal of
 * selected passengers then updates both the cards and the marked names. Adding and editing open
 * the passenger editor instead.
 */
import { Component, Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { RouterService } from '@app/core/navigation/router.service';
import { NameUtils } from '@app/shared/format/names/name-utils';
import type { GpSkFlightPassenger } from '../../shared/booking-records';
import { PassengerBlock } from '../../booking/fill-order/passenger-block';
import { GpFlightPassengerInfoComponent } from './gp-flight-passenger-info.component';
import { GpSkFlightFillOrderPassengerService } from './gp-sk-flight-fill-order-passenger.service';
import { GpSkFrequentTravellerService } from './gp-sk-frequent-traveller.service';
import type { GpSkTraveller } from './gp-sk-passenger';
import { PassengerShortcutsComponent } from './passenger-shortcuts.component';

/**
 * Provided by the component below, so each list has its own instance, while the passengers stay in
 * the injected service.
 */
@Injectable()
class GpSkPassengerPicking extends PassengerBlock {
  private readonly passengers = inject(GpSkFlightFillOrderPassengerService);
  private readonly router = inject(RouterService);

  /**
   * Toggles the traveller. The record on file is converted directly, so unlike on business trips
   * there is no request to wait for.
   */
  selectPassenger(traveller: GpSkTraveller): void {
    const index = this.passengers.selectedPassengers().findIndex(({ id }) => id === traveller.id);
    // Removal needs no free seat, so it is decided before hasRoom is asked.
    if (index >= 0) this.passengers.removePassenger(index);
    else if (this.hasRoom()) this.passengers.updatePassenger(traveller);
  }

  /**
   * Returns the name for the question "确定删除…？": the Chinese name, if there is one, as in the list where the
   * user chose the passenger.
   */
  protected override nameOf(passenger: GpSkFlightPassenger): string {
    // The ticket name can differ from it: a traveller with a valid passport has LIN/ZHIYUAN as
    // passengerName, although the list shows the Chinese name.
    return NameUtils.getName(passenger);
  }

  add(): void {
    if (this.hasRoom()) this.open({ mode: 'add' });
  }

  /**
   * Editing leaves the number of passengers unchanged, so it works without a free seat.
   */
  edit(passenger: GpSkFlightPassenger): void {
    this.open({ mode: 'edit', passenger });
  }

  /**
   * Passes on the last day of the trip as well, the day against which the passenger service
   * chooses a traveller's document.
   */
  private open(params: object): void {
    const { lastDay } = this.passengers.context();
    void this.router.push('passenger-editor', { queryParams: { ...params, lastDay } });
  }
}

/**
 * The passengers in the booking form of a government user's private trip, chosen from the travellers on file.
 */
@Component({
  selector: 'app-flight-passenger-list',
  imports: [GpFlightPassengerInfoComponent, PassengerShortcutsComponent],
  template: `
    <app-passenger-shortcuts
      [people]="travellers()"
      [selectedIds]="selectedIds()"
      (pick)="picking.selectPassenger($event)"
      (add)="picking.add()"
    />
    @for (passenger of selected(); track passenger.id ?? $index) {
      <app-gp-passenger-info
        [passenger]="passenger"
        [problem]="passenger.errors"
        (remove)="picking.removeTraveler(passenger, $index)"
        (edit)="picking.edit(passenger)"
      />
    }
  `,
  styleUrl: './passenger-cards.scss',
  host: { class: 'mvr-group' },
  providers: [GpSkPassengerPicking],
})
export class GpSkFlightPassengerListComponent {
  protected readonly picking = inject(GpSkPassengerPicking);
  private readonly frequent = inject(GpSkFrequentTravellerService);
  protected readonly selected = inject(GpSkFlightFillOrderPassengerService).selectedPassengers;

  /**
   * Leaves out travellers with neither a Chinese nor an English surname. While nothing has loaded,
   * the result stays undefined and the shortcuts show placeholders.
   */
  protected readonly travellers = computed(() =>
    this.frequent.all()?.filter(({ surnameCn, surnameEn }) => surnameCn || surnameEn),
  );
  protected readonly selectedIds = computed(() => this.selected().map(({ id }) => id));

  /**
   * getData stores the travellers in the service itself and turns a failed request into the list
   * it already had, so nothing is handled here.
   */
  constructor() {
    this.frequent.getData().pipe(takeUntilDestroyed()).subscribe();
  }
}
