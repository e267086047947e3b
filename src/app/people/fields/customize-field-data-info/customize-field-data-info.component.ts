/*
 * Joins the tappable row, the form control and the service that carries the text back from the
 * editor page. A tap opens the editor. Saving there emits through the service, which sets the
 * control, and the control's changes feed `text` and so the row.
 */
import { Component, inject, input } from '@angular/core';
import { FormControl, FormGroup } from '@angular/forms';
import { RouterService } from '@app/core/navigation/router.service';
import type { CustomizeFieldConfig } from '@app/policy/records';
import { CustomFieldRowComponent } from '../custom-field-row/custom-field-row.component';
import { followCustomField } from '../custom-field-row/follow-custom-field';
import { CustomizeFieldDataService } from '../customize-field-data.service';

/**
 * The row of a booking form for the field that the organisation has added. The booking page reads the user's
 * text from this component's `form`.
 */
@Component({
  selector: 'app-customize-field-data-info',
  imports: [CustomFieldRowComponent],
  template: `
    <app-custom-field-row
      placeholder="请填写自定义字段"
      [config]="customizeFieldConfig()"
      [text]="text()"
      (edit)="edit()"
    />
  `,
  styles: ':host { display: block }',
})
export class CustomizeFieldDataInfoComponent {
  readonly customizeFieldConfig = input<CustomizeFieldConfig | null | undefined>({});

  readonly form = new FormGroup({ customizeData: new FormControl('', { nonNullable: true }) });

  private readonly router = inject(RouterService);
  /**
   * Must stay below `form`, whose control it reads at once, and must run during construction,
   * because it sets up an effect and a subscription that end with the component. The service
   * doesn't replay texts, so one saved while this component doesn't exist never reaches the
   * control.
   */
  protected readonly text = followCustomField(
    this.form.controls.customizeData,
    this.customizeFieldConfig,
    inject(CustomizeFieldDataService),
  );

  protected edit(): void {
    void this.router.push('customize-field');
  }
}
