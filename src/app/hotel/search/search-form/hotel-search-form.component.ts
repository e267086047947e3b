import { Component, computed, inject, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { HotelDaysPipe } from '@app/shared/format/pipes/hotel-days.pipe';
import { ClearButtonComponent } from '@app/shared/ui/clear-button/clear-button.component';
import { HotelDisplayHelper } from '../hotel-display-helper';
import { HotelFormStayComponent } from './form-stay.component';
import { HotelFormTravelTypeComponent } from './form-travel-type.component';
import { HotelSearchFormService } from './hotel-search-form.service';

/** The search form for domestic hotels. */
@Component({
  selector: 'app-hotel-search',
  imports: [
    ClearButtonComponent,
    HotelDaysPipe,
    HotelFormStayComponent,
    HotelFormTravelTypeComponent,
    IonSpinner,
    ThrottleClickDirective,
  ],
  templateUrl: './hotel-search-form.component.html',
  styleUrl: './hotel-search-form.component.scss',
  providers: [HotelSearchFormService],
})
export class HotelSearchFormComponent {
  protected readonly form = inject(HotelSearchFormService);
  /**
   * Whether the user can choose between business and private trips. Despite the name, this includes
   * government users who travel for their unit, but not members, who travel for themselves.
   */
  readonly isTmc = input(true);

  protected readonly conditionDesc = computed(() => HotelDisplayHelper.getConditionDesc(this.form.params()));
  protected readonly priceDesc = computed(() => {
    const { priceRanges, hotelLevels } = this.form.params()?.condition ?? {};
    return HotelDisplayHelper.getPriceRangeDesc(priceRanges, hotelLevels);
  });
}
