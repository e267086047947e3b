import { Component, effect, inject, input } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { RouterService } from '@app/core/navigation/router.service';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CustomizeFieldDataService } from '../customize-field-data.service';

/** The row of a booking form for the corporation's own field; the page reads its `form`. */
@Component({
  selector: 'app-customize-field-data-info',
  imports: [ThrottleClickDirective],
  template: `
    @if (customizeFieldConfig()?.useCustomizeField) {
      <button type="button" class="mvr-tap" (throttleClick)="edit()">
        <span class="label">{{ customizeFieldConfig()?.customizeFieldName }}</span>
        <span class="mvr-grow" [class.missing]="!text()">{{ text() || '请填写自定义字段' }}</span>
        <img src="assets/icon/common/right-arrow.svg" alt="" />
      </button>
    }
  `,
  styles: `
    :host {
      display: block;
      background: var(--mvr-card);
    }
    button {
      display: flex;
      align-items: center;
      width: 100%;
      min-height: 48px;
      padding: 10px 16px;
      font-size: 15px;
    }
    span {
      overflow-wrap: anywhere;
    }
    .label {
      flex: none;
      box-sizing: border-box;
      width: 25%;
      padding-right: 8px;
      color: var(--mvr-text-2);
    }
    .missing {
      color: var(--mvr-danger-text);
    }
    img {
      flex: none;
      width: 16px;
      height: 16px;
      margin-left: 8px;
    }
  `,
})
export class CustomizeFieldDataInfoComponent {
  readonly customizeFieldConfig = input<CustomizeFieldConfig | null | undefined>({});

  readonly form = new FormGroup({ customizeData: new FormControl('', { nonNullable: true }) });

  private readonly router = inject(RouterService);
  protected readonly text = toSignal(this.form.controls.customizeData.valueChanges);

  constructor() {
    const { customizeData } = this.form.controls;
    effect(() => {
      const config = this.customizeFieldConfig();
      const isRequired = !!config?.useCustomizeField && !!config.customizeFieldRequired;
      customizeData.setValidators(isRequired ? Validators.required : null);
      customizeData.updateValueAndValidity();
    });
    inject(CustomizeFieldDataService)
      .getEditCustomField()
      .pipe(takeUntilDestroyed())
      .subscribe(text => customizeData.setValue(text));
  }

  protected edit(): void {
    void this.router.push('customize-field');
  }
}
