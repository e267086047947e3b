import { Component, ErrorHandler, computed, inject, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AppError } from '@app/core/http/app-error';
import { SheetHeadComponent } from '@app/shared/ui/sheet-head/sheet-head.component';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { CorpFlightPolicyService } from '../corp-product-policy.service';
import { ApprovalRulesComponent } from '../policy-rules/approval-rules.component';
import { AuditorsComponent } from '../policy-rules/auditors.component';
import { AuthorizeRulesComponent } from '../policy-rules/authorize-rules.component';
import { FlightStandardComponent } from '../policy-rules/flight-standard.component';
import { PolicySectionComponent } from '../policy-rules/policy-section.component';
import type { ProductTravelPolicy } from '../records';

/** The travel rules for domestic flights, over the list that they apply to. */
@Component({
  selector: 'app-flight-approval-policy',
  imports: [
    SheetHeadComponent,
    ApprovalRulesComponent,
    AuditorsComponent,
    AuthorizeRulesComponent,
    ErrorStatusComponent,
    FlightStandardComponent,
    PolicySectionComponent,
  ],
  templateUrl: './flight-approval-policy.component.html',
  styleUrl: './flight-approval-policy.component.scss',
  host: { class: 'mvr-sheet' },
})
export class FlightApprovalPolicyComponent {
  readonly dismiss = output<void>();
  private readonly closeWindow = injectCloseWindow();

  protected readonly fullTravelPolicy = signal<ProductTravelPolicy | undefined>(undefined);
  protected readonly errorStatus = signal('loading');
  protected readonly standard = computed(() => this.fullTravelPolicy()?.travelPolicy?.policyConfig);
  /** The other rules show beside these only. */
  protected readonly showBookingPolicy = computed(() => {
    const rules = this.standard();
    return !!(rules?.compareHoursEnabled || rules?.discountLimitEnabled || rules?.preDaysEnabled);
  });

  constructor() {
    const errors = inject(ErrorHandler);
    inject(CorpFlightPolicyService)
      .getCorpPolicyDetail()
      .pipe(takeUntilDestroyed())
      .subscribe({
        next: policy => this.fullTravelPolicy.set(policy ?? {}),
        error: (error: unknown) => {
          this.errorStatus.set(error instanceof AppError ? error.errorStatus : 'system_error');
          errors.handleError(error);
        },
      });
  }

  protected close(): void {
    this.dismiss.emit();
    void this.closeWindow();
  }
}
