import { Component, effect, inject, input } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { RouterService } from '@app/core/navigation/router.service';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { CustomizeFieldDataService } from '../customize-field-data.service';

/** The row of a booking form for the corporation's own field; the page reads its `form`. */
@Component({
  selector: 'app-customize-field-data-info',
  imports: [CommonInputRowComponent, ThrottleClickDirective],
  template: `
    @if (customizeFieldConfig()?.useCustomizeField) {
      <app-common-input-row
        isOther
        hasArrow
        [title]="customizeFieldConfig()?.customizeFieldName"
        (throttleClick)="edit()"
      >
        <span class="middle" [class.missing]="!text()">{{ text() || '请填写自定义字段' }}</span>
      </app-common-input-row>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .missing {
      color: var(--mvr-danger-text);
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
