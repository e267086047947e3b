/*
 * Shows one numbered step of a flow inside a modal and pushes another instance of itself for the
 * next step. Finishing at any step dismisses the modal with the number of that step.
 */
import { Component, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { ModalController } from '@app/core/feedback/overlay-controllers';
import { NavService } from '@app/core/navigation/nav.service';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';

/** A page inside a modal of several pages: it can open the next one. */
@Component({
  selector: 'app-flow-sample',
  imports: [IonButton, IonContent, TitleBarComponent],
  template: `
    <ion-header barTitle="第{{ step() }}步" noBack />
    <ion-content class="ion-padding">
      <ion-button expand="block" (click)="next()">下一步</ion-button>
      <ion-button expand="block" fill="clear" (click)="modals.dismiss({ step: step() })">完成</ion-button>
    </ion-content>
  `,
})
export class FlowSamplePage {
  /**
   * The first page gets 1 by default; later ones get their number from `next`.
   */
  readonly step = input(1);
  protected readonly modals = inject(ModalController);
  private readonly nav = inject(NavService);

  protected next(): void {
    // Pushes onto the navigation held by `NavService`, so step 1 opens step 2 and stays beneath
    // it. Each page keeps its own `step`.
    void this.nav.push(this.nav.nav, FlowSamplePage, { step: this.step() + 1 });
  }
}
