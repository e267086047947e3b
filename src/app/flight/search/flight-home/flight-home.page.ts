/*
 * Connects the events of the search page to two services that the component provides itself, so
 * the form state ends with the page. Creation fills the form through the home service, a refresh
 * event takes over newly picked dates, and each entry is passed on to the form service.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { CommonInfoService } from '@app/core/common/common-info.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CommonFlightSearchService } from '@app/flight/shared/flight-search-data.service';
import { FlightSearchFormComponent } from '../search-form/flight-search-form.component';
import { FlightSearchFormService } from '../search-form/flight-search-form.service';
import { FlightHomeService } from './flight-home.service';

@Component({
  selector: 'app-flight-home',
  imports: [FlightSearchFormComponent, IonContent, ThrottleClickDirective, TitleBarComponent],
  templateUrl: './flight-home.page.html',
  styleUrl: '../search-form/search-page.scss',
  providers: [FlightHomeService, FlightSearchFormService],
})
export class FlightHomePage {
  protected readonly home = inject(FlightHomeService);
  protected readonly form = inject(FlightSearchFormService);
  protected readonly serviceNumber = toSignal(inject(CommonInfoService).getServiceNumber());

  constructor() {
    this.home.load();
    // The subscription ends with the page, so a destroyed form takes no more dates.
    inject(CommonFlightSearchService)
      .watchRefreshHome()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.home.takeDays());
  }

  /**
   * Ionic also calls this on a return to a page it kept alive, when the constructor doesn't run
   * again.
   */
  ionViewWillEnter(): void {
    this.form.willEnter();
  }
}
