import { Component, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PassengerCardComponent } from '@app/booking/passenger-card/passenger-card.component';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { AlertWindowService } from '@app/shared/ui/alert-window/alert-window.service';
import type { FillOrderPassenger, FlightPassenger } from '../../shared/booking-records';
import { passengerNotices } from './passenger-notices';

type ShownPassenger = FlightPassenger &
  Pick<FillOrderPassenger, 'belongedDeptName' | 'isNotInWhiteList' | 'approvalNo' | 'projectName'>;

/**
 * Shows a passenger of the booking form. Content between the component's tags shows below the number of the
 * passenger's document. Content with the attribute `last` shows at the end.
 */
@Component({
  selector: 'app-flight-passenger-info',
  imports: [IonIcon, PassengerCardComponent, ThrottleClickDirective],
  templateUrl: './flight-passenger-info.component.html',
  styles: ':host { display: block }',
})
export class FlightPassengerInfoComponent {
  readonly passenger = input.required<ShownPassenger>();
  /** The error text about missing or wrong data of the passenger. */
  readonly problem = input<string>();
  readonly canDelete = input(true);
  readonly remove = output<void>();
  readonly edit = output<void>();

  protected readonly serviceNumber = toSignal(inject(CommonInfoService).getServiceNumber());
  private readonly windows = inject(AlertWindowService);

  protected noticeOf(type = '') {
    return passengerNotices[type];
  }

  protected showTip(type = ''): void {
    this.windows.alert(passengerNotices[type]!).subscribe();
  }
}
