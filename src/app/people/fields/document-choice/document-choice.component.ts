import { Component, inject, input, output } from '@angular/core';
import { ActionSheetService } from '@app/core/feedback/action-sheet.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { expiryOf } from '@app/shared/format/documents/travel-document';
import type { TravellerDoc } from '../../records';

/**
 * A button below the document number, for travellers with several documents of the same kind. It switches to
 * another one.
 */
@Component({
  selector: 'app-document-choice',
  imports: [ThrottleClickDirective],
  template: `
    @if (docs().length > 1) {
      <button type="button" class="mvr-plain-button" (throttleClick)="choose()">
        更换证件（共{{ docs().length }}个）
      </button>
    }
  `,
  styles: `
    button {
      padding: 0;
      color: var(--mvr-primary-text);
      font-size: 13px;
    }
  `,
})
export class DocumentChoiceComponent {
  private readonly sheet = inject(ActionSheetService);

  readonly docs = input.required<readonly TravellerDoc[]>();
  /** The document number that the form has now. */
  readonly current = input<string>();
  /**
   * Emits the number of the selected document. The page must write it into the passenger form and clear the
   * expiry date there, which belongs to the old document. The form then looks up the new number among the
   * passenger's saved documents, and fills in the expiry date of that document.
   */
  readonly pick = output<string>();

  protected choose(): void {
    const items = this.docs().map(doc => {
      const { docNo = '' } = doc;
      const expiry = expiryOf(doc);
      return { docNo, value: `${docNo}${expiry && ` 有效期至${expiry}`}` };
    });
    const current = items.find(({ docNo }) => docNo === this.current())?.value;
    const choose = ({ docNo }: { docNo: string }) => {
      if (docNo !== this.current()) this.pick.emit(docNo);
    };
    void this.sheet.present(items, choose, '选择证件', undefined, current);
  }
}
