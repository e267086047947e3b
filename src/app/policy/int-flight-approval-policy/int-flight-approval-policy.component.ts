/*
 * Shows the policy window for international flights, with `policy` and `close()` inherited from
 * `PolicySheet`, so that this class only has to choose the service.
 */
import { Component, inject } from '@angular/core';
import { CorpIntFlightPolicyService } from '../corp-product-policy.service';
import { PolicySheet } from '../policy-window/policy-sheet';
import { PolicyWindowComponent } from '../policy-window/policy-window.component';

/** A sheet that shows the travel policy for international flights. */
@Component({
  selector: 'app-int-flight-approval-policy',
  imports: [PolicyWindowComponent],
  template: `<app-policy-window [policy]="policy" (leave)="close()" />`,
})
export class IntFlightApprovalPolicyComponent extends PolicySheet {
  /**
   * This choice of service makes the sheet show the international policy instead of the domestic
   * one.
   */
  protected readonly policies = inject(CorpIntFlightPolicyService);
}
