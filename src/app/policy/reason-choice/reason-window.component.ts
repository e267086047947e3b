/*
 * Shows a sheet with a heading, the projected lists and a confirm button. The two ways out differ:
 * the head closes the window and emits nothing, while the button emits `confirmed` and leaves the
 * window open.
 */
import { Component, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';

/** A sheet with a confirm button. The component that uses it puts the lists of reasons inside. */
@Component({
  selector: 'app-reason-window',
  imports: [SheetHeadComponent, IonButton, ThrottleClickDirective],
  template: `
    <div class="mvr-picker">
      <app-sheet-head text="选择超标原因" (leave)="close()" />
      <div class="rows"><ng-content /></div>
      <div class="mvr-foot">
        <ion-button (throttleClick)="confirmed.emit()">确定</ion-button>
      </div>
    </div>
  `,
  styles: `
    .mvr-picker {
      min-height: 0;
      max-height: 70vh;
    }
    .rows {
      padding: 0 16px;
    }
  `,
})
export class ReasonWindowComponent {
  protected readonly close = injectCloseWindow();
  /**
   * Carries no value: the parent reads the reasons from the lists it projects, and can keep the
   * window open if one is missing.
   */
  readonly confirmed = output<void>();
}
