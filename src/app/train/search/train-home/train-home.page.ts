/*
 * Shows the train search form, a hint about private trips and the daily hours for booking, refunds
 * and ticket changes. The page provides the service that holds the form's state, so the form
 * inside it works on the same instance, and that state ends with the page.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TrainHomeService } from './train-home.service';
import { TrainSearchFormComponent } from './train-search-form.component';

/**
 * Keeps the first five characters of each time: "06:00:00" and "23:30:00" become "06:00 - 23:30".
 */
const hours = ({ startTime, endTime }: { startTime: string; endTime: string }): string =>
  `${startTime.slice(0, 5)} - ${endTime.slice(0, 5)}`;

/** The page with the search form for trains. */
@Component({
  selector: 'app-train',
  imports: [IonContent, TitleBarComponent, TrainSearchFormComponent],
  template: `
    <ion-header barTitle="火车票" />
    <ion-content>
      <div class="scene"></div>
      @if (home.canSwitchTravelType() && !home.useExternalParams() && !home.isOnBusiness()) {
        <p class="tip" role="status">
          <img src="assets/icon/flight/attention.png" alt="" />
          温馨提示：因私订单不会展示给公司其他人
        </p>
      }
      <app-train-search-form />
      <section class="mvr-card">
        <h2>火车票运营时间段</h2>
        @for (line of rules(); track line) {
          <p>{{ line }}</p>
        }
      </section>
    </ion-content>
  `,
  styleUrl: './train-home.page.scss',
  providers: [TrainHomeService],
})
export class TrainHomePage {
  protected readonly home = inject(TrainHomeService);
  /**
   * Starts with the default rule and is computed again when the service sets the loaded one.
   */
  protected readonly rules = computed(() => {
    const { bookingRule, refundRule, endorseRule } = this.home.trainRule();
    return [
      `火车预订时间段: ${hours(bookingRule)}`,
      `火车退票时间段: ${hours(refundRule)}`,
      `火车改签时间段: ${hours(endorseRule)}`,
    ];
  });
}
