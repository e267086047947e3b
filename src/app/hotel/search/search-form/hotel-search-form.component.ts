import { Component, computed, inject, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { dayWord } from '@app/shared/format/dates/day-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { HotelDaysPipe } from '@app/shared/format/pipes/hotel-days.pipe';
import { ClearButtonComponent } from '@app/shared/ui/clear-button/clear-button.component';
import { HotelDisplayHelper } from '../hotel-display-helper';
import { HotelSearchFormService } from './hotel-search-form.service';

/** Where, when and at what price: the start of a domestic hotel search. */
@Component({
  selector: 'app-hotel-search',
  imports: [ClearButtonComponent, FormatDatePipe, HotelDaysPipe, IonSpinner, ThrottleClickDirective],
  templateUrl: './hotel-search-form.component.html',
  styleUrl: './hotel-search-form.component.scss',
  providers: [HotelSearchFormService],
})
export class HotelSearchFormComponent {
  protected readonly form = inject(HotelSearchFormService);
  /** Only users of an organisation choose between business and private. */
  readonly isTmc = input(true);

  protected readonly types = [
    { text: '因公', isOnBusiness: true },
    { text: '因私', isOnBusiness: false },
  ];
  protected readonly stay = computed(() =>
    this.form.pickedDays().map((day, index) => ({ day, word: dayWord(day), what: index ? '离店' : '入住' })),
  );
  protected readonly conditionDesc = computed(() => HotelDisplayHelper.getConditionDesc(this.form.params()));
  protected readonly priceDesc = computed(() => {
    const { priceRanges, hotelLevels } = this.form.params()?.condition ?? {};
    return HotelDisplayHelper.getPriceRangeDesc(priceRanges, hotelLevels);
  });
}
