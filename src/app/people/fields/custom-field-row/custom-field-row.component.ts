import { Component, computed, input, output } from '@angular/core';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';

/**
 * The row of a booking form that shows the field added by the organisation. A tap opens the field's editor.
 */
@Component({
  selector: 'app-custom-field-row',
  imports: [CommonInputRowComponent, ThrottleClickDirective],
  template: `
    <app-common-input-row
      isOther
      hasArrow
      [title]="config()?.customizeFieldName"
      (throttleClick)="edit.emit()"
    >
      <span class="middle" [class.missing]="!text()">{{ text() || hint() }}</span>
    </app-common-input-row>
  `,
  styles: `
    :host {
      display: block;
    }
    .middle {
      padding-block: 10px;
    }
    .missing {
      color: var(--mvr-danger-text);
    }
  `,
})
export class CustomFieldRowComponent {
  readonly config = input<CustomizeFieldConfig | null>();
  readonly text = input('');
  /** The placeholder of the empty field. By default it contains the field's name. */
  readonly placeholder = input<string>();
  readonly edit = output<void>();
  protected readonly hint = computed(
    () => this.placeholder() ?? `请填写${this.config()?.customizeFieldName ?? ''}`,
  );
}
