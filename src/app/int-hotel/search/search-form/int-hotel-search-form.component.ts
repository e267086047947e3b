/*
 * Collects the city, dates, guests, price range, keyword and nationality of a hotel search, and
 * starts it. The choices arrive in signals: some from streams of `IntHotelSearchService` and the
 * nationality list, others from pickers whose result the form awaits. `startSearch` turns the
 * signals into one request, and only a request that passes the service's check is stored as the
 * context and followed by the list page. The room page is reached through the service too, so
 * `pickRooms` must store the current counts before it navigates.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { filter } from 'rxjs';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import { RouterService } from '@app/core/navigation/router.service';
import { NationSelectService } from '@app/people/fields/nation-select.service';
import { HotelFormStayComponent } from '@app/hotel/search/search-form/form-stay.component';
import { HotelFormTravelTypeComponent } from '@app/hotel/search/search-form/form-travel-type.component';
import { injectToday } from '@app/shared/format/dates/inject-today';
import { phoneToday } from '@app/shared/format/dates/timestamp-of';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { withoutSyllableBlanks } from '@app/shared/format/forms/blanks';
import { AsyncPipe } from '@angular/common';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { HotelDaysPipe } from '@app/shared/format/pipes/hotel-days.pipe';
import { ClearButtonComponent } from '@app/shared/ui/clear-button/clear-button.component';
import { IntHotelSearchService } from '../int-hotel-search.service';
import { IntHotelDatePickerService } from '../int-hotel-date-picker.service';
import type { IntHotelCity, PriceRangeCondition } from '../../records';
import { PriceRangeComponent } from '../price-range/price-range.component';
import { descOf, filterOf } from '../price-range/price-condition';
import { guestsText, personCountOf } from '../rooms-and-guests/room-counts';

/** The search form for international hotels. */
@Component({
  selector: 'app-int-hotel-search',
  imports: [
    AsyncPipe,
    ClearButtonComponent,
    DictValuePipe,
    FormsModule,
    HotelDaysPipe,
    HotelFormStayComponent,
    HotelFormTravelTypeComponent,
    ThrottleClickDirective,
  ],
  templateUrl: './int-hotel-search-form.component.html',
  styleUrls: [
    '../../../hotel/search/search-form/hotel-search-form.component.scss',
    './int-hotel-search-form.component.scss',
  ],
})
export class IntHotelSearchFormComponent {
  private readonly search = inject(IntHotelSearchService);
  private readonly datePicker = inject(IntHotelDatePickerService);
  private readonly windows = inject(PopWindowService);
  private readonly router = inject(RouterService);

  /**
   * True if the user can choose between business and private trips. Despite the name, this includes
   * government users who travel for their unit.
   */
  readonly isTmc = input(true);
  /**
   * Follows `isTmc` until the user chooses otherwise. A later change of the input replaces that
   * choice.
   */
  protected readonly isOnBusiness = linkedSignal(() => this.isTmc());
  /**
   * Undefined until the service emits a city. `startSearch` then sends an empty city code.
   */
  protected readonly city = signal<IntHotelCity | undefined>(undefined);
  /** "加拿大" if the city's long name is "多伦多，加拿大". */
  protected readonly region = computed(() => {
    // Removes the first occurrence of the short name, then the separators left at the start:
    // "多伦多，加拿大" becomes "，加拿大" and then "加拿大". Without a city, both names are empty, and so is the
    // region.
    const { cityNameCn = '', cityLongNameCn = '' } = this.city() ?? {};
    const rest = cityLongNameCn.replace(cityNameCn, '').replace(/^[\s,，]+/, '');
    // Avoids showing the same name twice: "新加坡，新加坡" leaves "新加坡", which equals the city's name.
    return rest === cityNameCn ? '' : rest;
  });
  protected readonly nationality = signal('CN');
  protected readonly today = injectToday(phoneToday);
  /**
   * Check-in and check-out. Empty until the user has chosen them, and again if the check-in date passes while
   * the form is open.
   */
  protected readonly pickedDays = linkedSignal<string, readonly string[]>({
    source: this.today,
    // Runs again when `today` changes, and keeps the days if check-in is today or later. With a
    // check-in of 2027-01-03, the days survive that date and are cleared on 2027-01-04. The dates
    // are compared as text, which is right only while both have the same format with the year
    // first. An empty list stays empty, because comparing undefined with a text gives false.
    computation: (today, previous) => (previous && previous.value[0] >= today ? previous.value : []),
  });
  /**
   * Undefined until the service emits for the first time, so `startSearch` has to handle a missing
   * value.
   */
  protected readonly roomData = toSignal(this.search.getRoomCountCondition());
  protected readonly keyWord = signal('');
  protected readonly condition = signal<PriceRangeCondition | undefined>(undefined);
  /**
   * A template can call only members of its component, so the imported functions are made
   * available here and below.
   */
  protected readonly descOf = descOf;
  protected readonly guestsText = guestsText;

  constructor() {
    // Field initializers run before the constructor body, so `roomData` has already subscribed
    // when this clears the conditions. The subscriptions below are made afterwards.
    this.search.clearCondition();
    // An emission without a city is ignored, so the city shown so far stays.
    this.search
      .getCity()
      .pipe(takeUntilDestroyed())
      .subscribe(city => city && this.city.set(city));
    this.search
      .watchSearchDate()
      .pipe(takeUntilDestroyed())
      .subscribe(days => this.pickedDays.set(days));
    inject(NationSelectService)
      .watchSelect()
      .pipe(
        // Accepts a nationality only if the user chose it from the list that this form has opened. Passenger
        // forms in other tabs of the tab bar use the same list.
        filter(() => this.router.getCurrentUrl().endsWith('/hotel/nation-list')),
        takeUntilDestroyed(),
      )
      .subscribe(({ code }) => this.nationality.set(code));
  }

  protected open(page: string): void {
    void this.router.push(page);
  }

  /**
   * Opens the date picker with the current days. If it returns nothing, the days stay as they are.
   */
  protected async pickDays(): Promise<void> {
    const days = await this.datePicker.pick(this.pickedDays());
    if (days) this.pickedDays.set(days);
  }

  protected pickRooms(): void {
    // Must come before the navigation: the room page copies its starting counts from the same
    // service when it is created.
    this.search.updateRoomCountCondition(this.roomData());
    // Tells the room page to store the confirmed counts as the search condition and not as those
    // of the detail page.
    const queryParams = { prePage: 'search' };
    void this.router.push('int-hotel-list/int-hotel-detail/int-hotel-room', { queryParams });
  }

  /**
   * Opens the price range in a window that starts with the current condition. Without returned
   * data, the condition stays as it is.
   */
  protected async pickPrice(): Promise<void> {
    const { data } = await this.windows.show<{ condition: PriceRangeCondition }>(
      {
        component: PriceRangeComponent,
        componentProps: { isModal: true, condition: this.condition() },
        cssClass: ['hotel-price-range-modal', 'int-hotel-price-range-modal'],
      },
      false,
    );
    if (data) this.condition.set(data.condition);
  }

  protected startSearch(): void {
    // Before the user has chosen days, the list is empty and both dates become empty texts.
    const [checkInDate = '', checkOutDate = ''] = this.pickedDays();
    const roomData = this.roomData();
    // Missing input is written as an empty text or 0, so that the request is complete in form and
    // the check below can judge it. `personCount` is for one room: 2 adults and 1 child give 3,
    // even with two rooms. It and the keyword come after the spread, so they win over fields of
    // the same name from `filterOf`.
    const request = {
      cityCode: this.city()?.cityCode ?? '',
      filter: {
        ...filterOf(this.condition()),
        personCount: roomData ? personCountOf(roomData) : 0,
        hotelKeyWord: withoutSyllableBlanks(this.keyWord()),
      },
      checkInDate,
      checkOutDate,
      nationality: this.nationality(),
      pageNum: 1,
      countPerPage: 20,
      isOnBusiness: this.isOnBusiness(),
    };
    // Runs before the check, so the counts for the detail page are updated even if the search
    // doesn't start.
    this.search.updateRoomCountForDetail(roomData);
    // An incomplete request ends here: the earlier context stays, and the form remains open.
    if (!this.search.checkIntInputComplete(request)) return;
    // Stores the request before the navigation, so that the list page can find it in the service
    // from the start.
    this.search.updateContext(request);
    void this.router.push('int-hotel-list');
  }
}
