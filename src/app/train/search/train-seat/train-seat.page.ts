/*
 * Connects the template of the seat page with `TrainSeatService`, which holds the state and does
 * the work. The component provides the service itself, so each page instance gets its own, and the
 * service's subscription to the search ends when the page is destroyed.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { YuanPipe } from '@app/shared/format/pipes/yuan.pipe';
import { CustomBackButtonComponent } from '@app/shared/ui/custom-back-button/custom-back-button.component';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { TripsTitleComponent } from '@app/shared/ui/trips-title/trips-title.component';
import { TrainRouteInfoComponent } from '../../orders/route-info/train-route-info.component';
import { getRestSeatsInfo } from '../train-tickets';
import { TrainSeatService } from './train-seat.service';

/** The seat page with the seat classes of one train. A tap on a class shows the ways to book it. */
@Component({
  selector: 'app-train-seat',
  imports: [
    CustomBackButtonComponent,
    ErrorStatusComponent,
    IonButton,
    IonContent,
    IonHeader,
    IonSpinner,
    IonTitle,
    IonToolbar,
    ThrottleClickDirective,
    TrainRouteInfoComponent,
    TripsTitleComponent,
    YuanPipe,
  ],
  templateUrl: './train-seat.page.html',
  styleUrl: './train-seat.page.scss',
  providers: [TrainSeatService],
})
export class TrainSeatPage {
  protected readonly seats = inject(TrainSeatService);
  /**
   * Kept as a field because a template can call only what its component class offers, not an
   * imported function.
   */
  protected readonly rest = getRestSeatsInfo;

  /**
   * Ionic calls this after each entry, also on the return to a page that stayed in the navigation
   * stack, where `ngOnInit` doesn't run again. If the stored search is still loading on the first
   * entry, `didEnter` returns without doing anything.
   */
  ionViewDidEnter(): void {
    void this.seats.didEnter();
  }
}
