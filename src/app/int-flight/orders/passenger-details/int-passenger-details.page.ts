/*
 * Shows one passenger whose record the opening page hands over as a navigation parameter. The
 * class requests nothing itself: the template reads the record and formats it with the imported
 * pipes and rows.
 */
import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { injectRecordParam } from '@app/core/navigation/record-param';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { AirlineNamePipe } from '@app/shared/resources/airline-name.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { IntFlightOrderPassenger } from '../../order-records';

/** The page with the details of one passenger of an order. */
@Component({
  selector: 'app-int-passenger-details',
  imports: [
    AirlineNamePipe,
    AsyncPipe,
    DesensitizationTextComponent,
    DictValuePipe,
    IonContent,
    OrderRowComponent,
    TitleBarComponent,
  ],
  templateUrl: './int-passenger-details.page.html',
})
export class PassengerDetailsPageComponent {
  /**
   * The type argument is gone at run time and checks nothing, so whoever opens this page must pass
   * a whole passenger record under the key "passenger".
   */
  protected readonly passenger = injectRecordParam<IntFlightOrderPassenger>('passenger');
}
