/*
 * Shows the passenger that the order's detail page has put into the storage under
 * `TrainDataKeys.passenger`. The record is read once, when the page is created, and this page
 * sends no request for it. From the passenger it derives the overrun details, if they are worth
 * showing. Two handlers open further information on demand: the authorisation history in a popover
 * and a reason in an alert.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { from } from 'rxjs';
import { AuthHistoryComponent } from '@app/approval/auth-history/auth-history.component';
import type { AuthorizeHistoryEntry } from '@app/approval/records';
import { isAuthorizationRequested } from '@app/approval/waiting-for';
import { TrainDataKeys } from '@app/core/constants';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { PopoverController } from '@app/core/feedback/overlay-controllers';
import { StorageService } from '@app/core/session/storage.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { kindOfRailDoc } from '@app/shared/format/documents/rail-documents';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { OrderRowComponent } from '@app/shared/ui/order-blocks/order-row.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import type { TrainOrderPassenger } from '../../order-records';

/** The page with the details of one passenger of a train order. */
@Component({
  selector: 'app-train-order-passenger',
  imports: [
    AsyncPipe,
    DesensitizationTextComponent,
    DictValuePipe,
    IonContent,
    OrderRowComponent,
    ThrottleClickDirective,
    TitleBarComponent,
  ],
  templateUrl: './train-order-passenger.page.html',
  styles: `
    button {
      margin-block: -12px;
      padding: 0 0 0 8px;
      color: var(--mvr-primary-text);
    }
  `,
})
export class TrainOrderPassengerPage {
  private readonly popovers = inject(PopoverController);
  private readonly alert = inject(AlertService);

  /**
   * A template can reach only members of its class, so the two imported functions are repeated as
   * fields.
   */
  protected readonly kindOf = kindOfRailDoc;
  protected readonly isAuthorizationRequested = isAuthorizationRequested;
  /**
   * Undefined until the storage has answered, and also if it holds no passenger, so everything
   * that reads this signal must cope with a missing record.
   */
  protected readonly passenger = toSignal(
    from(inject(StorageService).getValue<TrainOrderPassenger>(TrainDataKeys.passenger)),
  );
  /**
   * Keeps the overrun record only if a limit was exceeded or an authorisation was requested. With
   * `wasOver` false and no such request, the result is undefined, as if there were no record.
   */
  protected readonly overrunInfo = computed(() => {
    const info = this.passenger()?.overrunInfo;
    return info && (info.wasOver || isAuthorizationRequested(info.authorizeStatus)) ? info : undefined;
  });

  /**
   * An empty history opens nothing. Otherwise `event` lets Ionic place the popover at the tapped
   * element, and the key in `componentProps` must match the input's name in
   * `AuthHistoryComponent`.
   */
  protected async onShowStatus(event: Event, authorizeHis: readonly AuthorizeHistoryEntry[]): Promise<void> {
    if (!authorizeHis.length) return;
    const popover = await this.popovers.create({
      component: AuthHistoryComponent,
      componentProps: { authorizeHis },
      event,
      cssClass: 'popover',
    });
    await popover.present();
  }

  /**
   * Without a memo there is no alert. The memo is escaped so that a character such as < appears as
   * text and isn't read as markup.
   */
  protected onShowUnAuthReason(memo: string): void {
    if (!memo) return;
    void this.alert.showAlertWithSingleButton({ title: '温馨提示', message: escapeHtml(memo) });
  }
}
