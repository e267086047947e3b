/*
 * Offers the dictionary's `DocType` entries as radio buttons, without the codes that the opener
 * excludes. `docTypes` derives the choices, `docType` holds the selected code and starts with the
 * first choice, and the confirm button passes that code to `close`. The cancel button and the
 * sheet head call `close` without an argument.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';

/**
 * A sheet in which the user selects the kind of a new document. It closes with the kind's code, or without
 * data.
 */
@Component({
  selector: 'app-frequent-traveller-idtype',
  imports: [SheetHeadComponent, IonButton, IonRadio, IonRadioGroup, ThrottleClickDirective],
  template: `
    <app-sheet-head text="证件类型" (leave)="close()" />
    @if (docTypes().length) {
      <ion-radio-group
        aria-label="证件类型"
        [value]="docType()"
        (ionChange)="docType.set($event.detail.value)"
      >
        @for (item of docTypes(); track item.code) {
          <ion-radio justify="space-between" [value]="item.code">{{ item.nameCn }}</ion-radio>
        }
      </ion-radio-group>
    } @else {
      <p>暂时没有可供选择的证件类型</p>
    }
    <footer class="mvr-foot">
      <ion-button fill="outline" (throttleClick)="close()">取消</ion-button>
      <ion-button (throttleClick)="close(docType())">确定</ion-button>
    </footer>
  `,
  styles: `
    ion-radio-group {
      display: block;
      max-height: 50vh;
      overflow-y: auto;
    }
    ion-radio {
      width: 100%;
      min-height: 48px;
      padding: 0 16px;
      border-top: 1px solid var(--mvr-line);
    }
    p {
      padding: 24px 16px;
      color: var(--mvr-text-2);
      text-align: center;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class FrequentTravellerIdTypeComponent {
  /**
   * Codes, not names, to leave out of the choices. The comparison is exact, and the default hides
   * nothing.
   */
  readonly excludeIDTypes = input<readonly string[]>([]);

  protected readonly close = injectCloseWindow();
  private readonly dictionary = inject(DictionaryService);
  /**
   * With the entries A, B and C and `excludeIDTypes` set to A, the sheet lists B and C, and B is
   * preselected. If nothing remains, the template shows a message instead of the radio group.
   */
  protected readonly docTypes = computed(() =>
    this.dictionary.getDictByType('DocType').filter(({ code }) => !this.excludeIDTypes().includes(code)),
  );
  /**
   * The user's choice overwrites this value until `docTypes` changes. Then the first code is
   * selected again, so that the selection can't point to an entry that has gone. Without entries
   * it is undefined, and confirming closes the sheet in the same way as cancelling.
   */
  protected readonly docType = linkedSignal(() => this.docTypes().at(0)?.code);
}
