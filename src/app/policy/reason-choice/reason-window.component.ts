import { Component, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';

/** The sheet around the choice of a reason. */
@Component({
  selector: 'app-reason-window',
  imports: [IonButton, ThrottleClickDirective],
  template: `
    <div class="mvr-picker">
      <header class="mvr-title">选择超标原因</header>
      <button type="button" class="mvr-close" aria-label="关闭" (throttleClick)="close()">
        <img src="assets/icon/common/close.svg" alt="" />
      </button>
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
  readonly confirmed = output<void>();
}
