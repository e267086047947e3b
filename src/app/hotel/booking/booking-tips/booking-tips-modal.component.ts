/*
 * Shows a fixed text about booking under a heading with an icon. It takes no inputs and returns no
 * result, so the window can be opened from anywhere that provides what `injectCloseWindow` needs.
 */
import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { bookingTip } from './booking-tip';

/** The booking rules of a hotel, shown as a sheet. */
@Component({
  selector: 'app-booking-tips-modal',
  imports: [IonIcon, SheetHeadComponent],
  template: `
    <app-sheet-head text="订房必读" (leave)="onClose()">
      <ion-icon name="alert-circle-outline" aria-hidden="true" />
    </app-sheet-head>
    <h3>预订提示</h3>
    <p>{{ tip }}</p>
  `,
  styles: `
    ion-icon {
      margin-inline-end: 4px;
      vertical-align: -3px;
    }
    h3 {
      margin: 0;
      padding: 0 16px 4px;
      font-size: 15px;
    }
    p {
      margin: 0;
      padding: 0 16px calc(24px + var(--mvr-safe-bottom));
      color: var(--mvr-text-2);
      font-size: 14px;
      line-height: 1.6;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class BookingTipsModalComponent {
  protected readonly tip = bookingTip;
  /**
   * Has to be set in a field initialiser or the constructor, because injection works only while
   * the instance is being created.
   */
  private readonly close = injectCloseWindow();

  constructor() {
    // Registers the icon under the name `alert-circle-outline`, which the template uses. This must
    // happen before the first rendering.
    addIcons({ alertCircleOutline });
  }

  onClose(): void {
    void this.close();
  }
}
