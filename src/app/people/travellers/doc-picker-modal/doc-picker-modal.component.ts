/*
 * Lists the entries of the `DocType` dictionary as buttons and hands the tapped code straight to
 * the function that closes the sheet. Nothing is stored here: the opener passes in the current
 * code and gets the new one as the close result.
 */
import { AsyncPipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { DictItemPipe } from '@app/shared/format/pipes/dict-item.pipe';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';

/** A sheet in which the user selects a kind of document. It closes with `{ docType }`, or without data. */
@Component({
  selector: 'app-doc-picker-modal',
  imports: [SheetHeadComponent, AsyncPipe, DictItemPipe, ThrottleClickDirective],
  template: `
    <app-sheet-head text="选择证件类型" (leave)="close()" />
    <div class="options">
      @for (item of 'DocType' | dictItem | async; track item.code) {
        <button
          type="button"
          class="mvr-choice"
          [attr.aria-pressed]="item.code === selectedCode()"
          (throttleClick)="close({ docType: item.code })"
        >
          {{ item.nameCn }}
        </button>
      }
    </div>
  `,
  styles: `
    .options {
      overflow-y: auto;
      max-height: 65vh;
      padding-bottom: var(--mvr-safe-bottom);
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class DocPickerModalComponent {
  /**
   * Used only to set `aria-pressed`. A tap doesn't change it, because the sheet closes with the
   * new code instead. While it is empty, no entry counts as pressed.
   */
  readonly selectedCode = input<string | null>();
  protected readonly close = injectCloseWindow();
}
