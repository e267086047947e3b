/*
 * Lets the user fill in one passenger and hands the result back through `PassengerEditingService`.
 * The component provides that service itself, so each opened page starts with an instance of its
 * own. The form lives in the service, and this class only marks it, asks for the finished
 * passenger and reacts to the answer.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectFormView } from '@app/shared/ui/form-view';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { PassengerEditingService } from '../../booking/passenger-editor/passenger-editing.service';
import { PassengerFieldsComponent } from '../../booking/passenger-editor/passenger-fields.component';
import { tmcPassengerRequirements } from '../../booking/passenger-rules';

/** The page on which the user completes or corrects one passenger of a corporate booking. */
@Component({
  selector: 'app-flight-passenger-editor',
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    PassengerFieldsComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  template: `
    <ion-header barTitle="编辑乘机人信息" />
    <ion-content>
      <app-passenger-fields [requirements]="requirements" />
    </ion-content>
    <ion-footer>
      <div class="mvr-foot">
        <ion-button (throttleClick)="confirm()">确定</ion-button>
      </div>
    </ion-footer>
  `,
  providers: [PassengerEditingService],
})
export class FlightPassengerEditorPageComponent {
  private readonly editing = inject(PassengerEditingService);
  /**
   * Field initialisers run from top to bottom, so `editing` must stay above this line, which reads
   * its form.
   */
  private readonly view = injectFormView(this.editing.form);

  protected readonly requirements = tmcPassengerRequirements;

  constructor() {
    // The booking form opens this editor if passenger data is missing, so the errors show at once.
    this.editing.form.markAllAsTouched();
  }

  protected confirm(): void {
    // The text is the message for a form that can't be finished. Without a passenger nothing is
    // returned, and the page points to the first error instead.
    const passenger = this.editing.finish('请检查填写的信息!');
    if (passenger) this.editing.returnSelection(passenger);
    else this.view.showFirstError();
  }
}
