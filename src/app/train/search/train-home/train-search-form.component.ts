/*
 * Connects the form's template to the state in `TrainHomeService`, which comes from the
 * surrounding page. The form itself keeps only the flag for the icon's animation.
 */
import { Component, inject, signal } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { dayWord } from '@app/shared/format/dates/day-text';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { TrainHomeService } from './train-home.service';
import { TrainTravelTypeComponent } from './train-travel-type.component';

/** The search form for trains: stations, day and travel type. */
@Component({
  selector: 'app-train-search-form',
  imports: [FormatDatePipe, IonCheckbox, ThrottleClickDirective, TrainTravelTypeComponent],
  templateUrl: './train-search-form.component.html',
  styleUrls: ['../../../shared/ui/search-card/search-card.scss', './train-search-form.component.scss'],
})
export class TrainSearchFormComponent {
  protected readonly home = inject(TrainHomeService);
  protected readonly iconAnimation = signal(false);
  /**
   * A template reaches only members of its class, so the imported function needs this field.
   */
  protected readonly dayWord = dayWord;

  protected switchStation(): void {
    this.home.switchStation();
    this.iconAnimation.set(true);
    // The stations have already changed places; only the icon's flag lasts one second. It must go
    // back to false so that a later tap can start the animation again.
    setTimeout(() => this.iconAnimation.set(false), 1000);
  }
}
