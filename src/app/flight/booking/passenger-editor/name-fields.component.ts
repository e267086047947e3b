import { Component, computed, input, output } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { NameLanguageComponent } from '@app/people/fields/name-language/name-language.component';
import { FormItemComponent } from '@app/shared/ui/form-item/form-item.component';
import { LongNameComponent } from '@app/shared/ui/long-name/long-name.component';
import { OrvoInputComponent } from '@app/shared/ui/orvo-input/orvo-input.component';
import type { NameFields } from './name-form';

const placeholders: Record<string, string | undefined> = {
  surnameCn: '中文姓',
  givenNameCn: '中文名',
  surnameEn: '英文姓',
  givenNameEn: '英文名',
};

/** The passenger's name in the editor: text fields, or the name that the organisation has on file. */
@Component({
  selector: 'app-passenger-name',
  imports: [
    FormItemComponent,
    LongNameComponent,
    NameLanguageComponent,
    OrvoInputComponent,
    ReactiveFormsModule,
  ],
  template: `
    <app-form-item isRequired [label]="'乘客姓名(' + (isChinese() ? '中' : '英') + ')'" [error]="error()">
      <div class="mvr-row">
        <div class="mvr-grow" [class.mvr-row]="isChinese()">
          @for (field of fields(); track field.control) {
            <app-orvo-input
              [formControl]="field.control"
              [placeholder]="field.placeholder"
              printed="name"
              [maxlength]="50"
            />
          } @empty {
            <span [class.missing]="!name()"><app-long-name [name]="name() || '请填写乘客姓名'" /></span>
          }
        </div>
        @if (canSwitch()) {
          <app-name-language [isChinese]="isChinese()" (changeLanguage)="switch.emit()" />
        }
      </div>
    </app-form-item>
  `,
  styles: `
    :host {
      display: block;
    }
    :host::after {
      display: block;
      height: 1px;
      margin: 0 16px;
      background: var(--mvr-line);
      content: '';
    }
    span {
      display: block;
      padding: 10px 0;
    }
    .missing {
      color: var(--mvr-placeholder);
    }
  `,
})
export class NameFieldsComponent {
  readonly isChinese = input.required<boolean>();
  /** The text fields for the name. If undefined, the editor shows `name`, which can't be changed. */
  readonly names = input<NameFields>();
  readonly name = input('');
  readonly error = input<string>('');
  /**
   * Whether the user can choose which name the ticket shows: the Chinese or the English one. Most documents
   * allow only one of them.
   */
  readonly canSwitch = input(false);
  readonly switch = output<void>();

  protected readonly fields = computed(() =>
    Object.entries(this.names() ?? {}).map(([key, control]) => ({
      control,
      placeholder: placeholders[key] ?? '首字必须是中文，繁体字或是特殊字可以拼音',
    })),
  );
}
