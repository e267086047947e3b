/*
 * Puts a button into a page header and opens an alert with a fixed text about taxpayer numbers
 * when it is tapped.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { AlertService } from '@app/core/feedback/alert.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

/** The header button that explains the requirements for a valid invoice. */
@Component({
  selector: 'app-invoice-notice',
  imports: [IonButton, IonButtons, ThrottleClickDirective],
  template: `
    <ion-buttons>
      <ion-button (throttleClick)="show()">发票须知</ion-button>
    </ion-buttons>
  `,
})
export class InvoiceNoticeComponent {
  private readonly alert = inject(AlertService);

  protected show(): void {
    // The result is dropped with `void`, because no step here depends on how the user closes the
    // alert.
    void this.alert.showAlertWithSingleButton({
      message:
        '自2017年7月1日起，企业索取的普通发票需填写纳税人识别号，不符合规定的发票，不得作为合法税收凭证。',
    });
  }
}
