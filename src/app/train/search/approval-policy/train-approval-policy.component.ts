import { Component, inject } from '@angular/core';
import { CorpTrainPolicyService } from '@app/policy/corp-product-policy.service';
import { PolicySheet } from '@app/policy/policy-window/policy-sheet';
import { PolicyWindowComponent } from '@app/policy/policy-window/policy-window.component';

/** The travel rules for trains, over the list that they apply to. */
@Component({
  selector: 'app-train-approval-policy',
  imports: [PolicyWindowComponent],
  template: `<app-policy-window [policy]="policy" (leave)="close()" />`,
  providers: [CorpTrainPolicyService],
})
export class TrainApprovalPolicyComponent extends PolicySheet {
  protected readonly policies = inject(CorpTrainPolicyService);
}
