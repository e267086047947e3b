/*
 * Renders a read-only block for each passenger it is given, with name, department, document type
 * and document number. The parent owns the list; the component keeps no state and emits nothing
 * back. The type's label comes from an asynchronous dictionary lookup, in which an empty string
 * replaces a missing type, while the number and its ciphertext go together to the component that
 * displays them.
 */
import { AsyncPipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import type { TrainOrderPassenger } from '../../order-records';

/** Lists the passengers whose tickets are changed. The user can't add or remove any. */
@Component({
  selector: 'app-train-change-passengers',
  imports: [AsyncPipe, DesensitizationTextComponent, DictValuePipe],
  template: `
    @for (passenger of passengers(); track passenger.id) {
      <div class="passenger">
        <b>{{ passenger.passengerName }}</b>
        {{ passenger.belongedDeptName }}
        <p>
          {{ passenger.docType ?? '' | dictValue: 'TrainDocType' | async }}
          <desensitization-text [text]="passenger.docNo" [cipherText]="passenger.docNoCiphertext" />
        </p>
      </div>
    }
  `,
  styles: `
    .passenger {
      padding: 12px 16px;
      color: var(--mvr-text-2);
      font-size: 13px;
    }
    .passenger + .passenger {
      border-top: 1px solid var(--mvr-line);
    }
    b {
      margin-inline-end: 6px;
      color: var(--mvr-text);
      font-size: 16px;
    }
    p {
      margin: 4px 0 0;
    }
  `,
  host: { class: 'mvr-group', style: 'display: block' },
})
export class ChangePassengersComponent {
  /**
   * The empty default renders no blocks until the parent binds a list. The ids should be unique,
   * because the template tracks the blocks by them.
   */
  readonly passengers = input<readonly TrainOrderPassenger[]>([]);
}
