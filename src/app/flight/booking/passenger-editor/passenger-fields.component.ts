/*
 * Connects the passenger form to its template: it decides which kinds of documents are offered and
 * which error the name shows. The form and its values belong to `PassengerEditingService`, and
 * this component only reads them. The document kinds come from the host or, failing that, from one
 * request when the component starts.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, DestroyRef, OnInit, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { TripCostComponent } from '@app/approval/trip-cost/trip-cost.component';
import { getLogger } from '@app/core/logging/logger';
import { ValidatorMessages } from '@app/shared/format/forms/error-texts';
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

  /**
   * The service isn't provided in root, so a parent has to provide it. Providing it here as well
   * would create a second form that the parent never sees.
   */
  protected readonly editing = inject(PassengerEditingService);
  private readonly loadedKinds = signal<readonly string[]>([]);
  /**
   * `??` replaces only a missing list. An empty `onlyKinds` stays empty, and since an empty array
   * is truthy, `ngOnInit` loads nothing for it either.
   */
  protected readonly docKinds = computed(() => this.onlyKinds() ?? this.loadedKinds());
  protected readonly numberErrors = ValidatorMessages;
  private readonly certTypes = inject(CertTypeHttpService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly logger = getLogger('PassengerFieldsComponent');

  constructor() {
    injectFormView(this.editing.form);
  }

  ngOnInit(): void {
    // Inputs aren't set yet in the constructor, so this check has to wait until here. It runs
    // once: if `onlyKinds` becomes undefined later, no request follows.
    if (this.onlyKinds()) return;
    this.certTypes
      .getCertTypesForBooking(this.editing.priceSource)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: kinds => this.loadedKinds.set(kinds ?? []),
        // After a failed request `loadedKinds` keeps its empty list, and the user sees no message
        // from here.
        error: (error: unknown) => this.logger.warn('getCertTypesForBooking', error),
      });
  }

  protected get nameError(): string {
    const { isOnBusiness, document, nameOnFile, names } = this.editing;
    // On business trips the name controls are disabled, and a disabled group is never `valid`. The
    // error therefore depends on the name on file, and appears without waiting for a touch.
    if (isOnBusiness) {
      const { passengerName, inValidDocMsg } = nameOnFile();
      return passengerName ? '' : inValidDocMsg || '请填写乘客姓名';
    }
    // Only the group for the ticket's language is enabled, so mistakes in the other language don't
    // count.
    if (!names.touched || names.valid) return '';
    return document.isCNMode() ? '首字必须是中文，繁体字或是特殊字可以拼音，至少两个字符' : englishNameError;
  }
}
