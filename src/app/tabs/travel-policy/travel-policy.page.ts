/*
 * Loads the travel policy that a page displays, and keeps the result in signals. Opening the page
 * starts a short timer, which then calls `getCurrentTravelPolicy`. The answer goes into
 * `fullTravelPolicy`, and a failure goes into `errorStatus`. Both the timer and a running request
 * end when the page is destroyed.
 */
import { Component, DestroyRef, ErrorHandler, OnInit, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { AppError } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { PolicyDisplayHttpService } from '@app/policy/policy-display-http.service';
import type { ClusteredTravelPolicy } from '@app/policy/records';
import { ErrorStatusComponent } from '@app/shared/ui/error-status/error-status.component';
import { ApprovalRulesComponent } from '@app/policy/policy-rules/approval-rules.component';
import { AuditorsComponent } from '@app/policy/policy-rules/auditors.component';
import { AuthorizeRulesComponent } from '@app/policy/policy-rules/authorize-rules.component';
import { PolicySectionComponent } from '@app/policy/policy-rules/policy-section.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TravelStandardsComponent } from './travel-standards.component';

/** The travel rules that apply to the signed-in employee. */
@Component({
  selector: 'app-travel-policy',
  imports: [
    ApprovalRulesComponent,
    AuditorsComponent,
    AuthorizeRulesComponent,
    ErrorStatusComponent,
    IonContent,
    PolicySectionComponent,
    TitleBarComponent,
    TravelStandardsComponent,
  ],
  templateUrl: './travel-policy.page.html',
})
export class TravelPolicyPage implements OnInit {
  private readonly http = inject(PolicyDisplayHttpService);
  private readonly errors = inject(ErrorHandler);
  private readonly destroyed = inject(DestroyRef);
  private readonly logger = getLogger('TravelPolicyPage');

  protected readonly fullTravelPolicy = signal<ClusteredTravelPolicy | undefined>(undefined);
  /**
   * Success doesn't change this value: it stays "loading", so only a defined `fullTravelPolicy`
   * tells that the answer has arrived.
   */
  protected readonly errorStatus = signal('loading');
  protected readonly notifyPolicy = computed(() => this.fullTravelPolicy()?.notifyPolicy);

  ngOnInit(): void {
    // The request leaves the page time to slide in.
    const timer = setTimeout(() => this.getCurrentTravelPolicy(), 300);
    // `takeUntilDestroyed` ends only a request that has already started. Without this line, a page
    // closed within the 300 ms would still call `getCurrentTravelPolicy`.
    this.destroyed.onDestroy(() => clearTimeout(timer));
  }

  getCurrentTravelPolicy(): void {
    // Replaces the status of an earlier failure when the method runs again. The policy from an
    // earlier success stays in place meanwhile.
    this.errorStatus.set('loading');
    this.http
      .getClusteredPolicy({})
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe({
        // An empty answer becomes `{}`, because undefined means that nothing has loaded yet.
        next: policy => this.fullTravelPolicy.set(policy ?? {}),
        error: (error: unknown) => {
          // Only an `AppError` carries its own status. Anything else thrown on the way counts as
          // "system_error".
          this.errorStatus.set(error instanceof AppError ? error.errorStatus : 'system_error');
          this.logger.debug('getCurrentTravelPolicy', error);
          this.errors.handleError(error);
        },
      });
  }
}
