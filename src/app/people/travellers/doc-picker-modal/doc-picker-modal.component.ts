import { AsyncPipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { checkmarkOutline } from 'ionicons/icons';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictItemPipe } from '@app/shared/format/pipes/dict-item.pipe';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';

/** Picks the kind of a document; closes with `{ docType }`, or with nothing. */
@Component({
  selector: 'app-doc-picker-modal',
  imports: [AsyncPipe, DictItemPipe, IonIcon, ThrottleClickDirective],
  template: `
    <header class="mvr-title">选择证件类型</header>
    <button type="button" class="mvr-close" aria-label="关闭" (throttleClick)="close()">
      <img src="assets/icon/common/close.svg" alt="" />
    </button>
    <div class="options">
      @for (item of 'DocType' | dictItem | async; track item.code) {
        <button
          type="button"
          class="option mvr-tap"
          [attr.aria-pressed]="item.code === selectedCode()"
          (throttleClick)="close({ docType: item.code })"
        >
          {{ item.nameCn }}
          @if (item.code === selectedCode()) {
            <ion-icon name="checkmark-outline" aria-hidden="true" />
          }
        </button>
      }
    </div>
  `,
  styles: `
    header {
      padding: 13px 48px;
      text-align: center;
    }
    .options {
      overflow-y: auto;
      max-height: 65vh;
      padding-bottom: var(--mvr-safe-bottom);
    }
    .option {
      position: relative;
      width: 100%;
      min-height: 48px;
      border-top: 1px solid var(--mvr-line);
      font-size: 15px;
      text-align: center;

      &[aria-pressed='true'] {
        color: var(--mvr-primary-text);
        font-weight: 600;
      }
    }
    ion-icon {
      position: absolute;
      top: calc(50% - 10px);
      right: 16px;
      font-size: 20px;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class DocPickerModalComponent {
  readonly selectedCode = input<string | null>();
  protected readonly close = injectCloseWindow();

  constructor() {
    addIcons({ checkmarkOutline });
  }
}
