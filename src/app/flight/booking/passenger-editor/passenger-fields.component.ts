import { NgTemplateOutlet } from '@angular/common';
import { Component, DestroyRef, OnInit, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { TripCostComponent } from '@app/approval/trip-cost/trip-cost.component';
import { getLogger } from '@app/core/logging/logger';
import { ValidatorMessages } from '@app/shared/format/forms/error-texts';
import { chineseNameHint } from '@app/shared/format/names/name-rules';
import { CommonInputRowComponent } from '@app/shared/ui/common-input-row/common-input-row.component';
import { injectFormView } from '@app/shared/ui/form-view';
import { CertTypeHttpService } from '../cert-type-http.service';
import type { PassengerRequirements } from '../passenger-rules';
import { DocumentFieldsComponent } from './document-fields.component';
import { NameFieldsComponent } from './name-fields.component';
import { englishNameError } from './name-form';
import { NameNoticeComponent } from './name-notice.component';
import { PassengerEditingService } from './passenger-editing.service';

/** The passenger fields that corporate and government bookings have in common. */
@Component({
  selector: 'app-passenger-fields',
  imports: [
    CommonInputRowComponent,
    DocumentFieldsComponent,
    NameFieldsComponent,
    NameNoticeComponent,
    NgTemplateOutlet,
    ReactiveFormsModule,
    TripCostComponent,
  ],
  templateUrl: './passenger-fields.component.html',
  styles: `
    :host {
      --mvr-label: 112px;
      display: block;
      padding: 0 var(--mvr-gap);
    }
  `,
})
export class PassengerFieldsComponent implements OnInit {
  readonly requirements = input.required<PassengerRequirements>();
  /**
   * The kinds of documents that the passenger can use for the chosen flight. If undefined, `ngOnInit` loads
   * them from the gateway.
   */
  readonly onlyKinds = input<readonly string[]>();

  protected readonly editing = inject(PassengerEditingService);
  protected readonly docKinds = signal<readonly string[]>([]);
  protected readonly numberErrors = ValidatorMessages;
  private readonly certTypes = inject(CertTypeHttpService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly logger = getLogger('PassengerFieldsComponent');

  constructor() {
    injectFormView(this.editing.form);
  }

  ngOnInit(): void {
    const only = this.onlyKinds();
    if (only) return this.docKinds.set(only);
    this.certTypes
      .getCertTypesForBooking(this.editing.priceSource)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: kinds => this.docKinds.set(kinds ?? []),
        error: (error: unknown) => this.logger.warn('getCertTypesForBooking', error),
      });
  }

  protected get nameError(): string {
    const { isOnBusiness, document, nameOnFile, names } = this.editing;
    if (isOnBusiness) {
      const { passengerName, inValidDocMsg } = nameOnFile();
      return passengerName ? '' : inValidDocMsg || '请填写乘客姓名';
    }
    if (!names.touched || names.valid) return '';
    return document.isCNMode() ? `首字必须是中文，至少两个字符；${chineseNameHint}` : englishNameError;
  }
}
