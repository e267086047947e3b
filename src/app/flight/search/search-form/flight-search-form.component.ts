/*
 * Shows the search state that `FlightSearchFormService` holds, without keeping a copy of it. The
 * day words and the waiting state are computed from the service's signals, so they follow its
 * changes. Choosing a cabin and searching are left to the parent through outputs, and the parent
 * reports a running search through `isSearching`.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { organisationTypes } from '@app/core/constants';
import { AuthService } from '@app/core/session/auth.service';
import { dayWord } from '@app/shared/format/dates/day-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AirportPipe } from '@app/shared/format/pipes/airport.pipe';
import { CountDaysPipe } from '@app/shared/format/pipes/count-days.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { FlightSearchFormService } from './flight-search-form.service';

/**
 * The card of the search form with places, dates and cabin. Projected elements with the attribute `cell`
 * appear beside the cabin, all others below the search button.
 */
@Component({
  selector: 'app-flight-search-form',
  imports: [AirportPipe, CountDaysPipe, FormatDatePipe, IonSpinner, ThrottleClickDirective],
  templateUrl: './flight-search-form.component.html',
  styleUrl: '../../../shared/ui/search-card/search-card.scss',
})
export class FlightSearchFormComponent {
  /**
   * The page provides the service, not this component, so that both work on the same state.
   */
  protected readonly form = inject(FlightSearchFormService);
  readonly outboundPlaceholder = input('请选择日期');
  readonly inboundPlaceholder = input('请选择日期');
  readonly buttonText = input('查询');
  readonly isSearching = input(false);
  readonly pickCabin = output<void>();
  readonly search = output<void>();

  /**
   * Is `undefined` until the check has answered.
   */
  protected readonly hasTravelTypes = toSignal(inject(AuthService).checkTypes(organisationTypes));
  protected readonly dayWords = computed(() =>
    this.form.pickedDays().map(day => dayWord(day, this.form.today())),
  );
  /**
   * The wait for a travel approval ends after 10 seconds at the latest, so that part can't block
   * the form for good.
   */
  protected readonly isWaiting = computed(() => this.isSearching() || this.form.awaitsApproval());
  /**
   * Stays true for one second after a swap, though the places change at once.
   */
  protected readonly isSwapping = signal(false);

  protected swap(): void {
    this.form.switchAirports();
    this.isSwapping.set(true);
    setTimeout(() => this.isSwapping.set(false), 1000);
  }
}
