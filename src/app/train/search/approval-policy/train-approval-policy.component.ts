import { Component, inject } from '@angular/core';
import { CorpTrainPolicyService } from '@app/policy/corp-product-policy.service';
import { PolicySheet } from '@app/policy/policy-window/policy-sheet';
import { PolicyWindowComponent } from '@app/policy/policy-window/policy-window.component';

/** Sheet over the train list that shows the travel policy for trains. */
@Component({
  selector: 'app-train-approval-policy',
  imports: [PolicyWindowComponent],
  template: `<app-policy-window [policy]="policy" (leave)="close()" />`,
  providers: [CorpTrainPolicyService],
  host: { '(click)': 'tap($event)' },
})
export class TrainApprovalPolicyComponent extends PolicySheet {
  protected readonly policies = inject(CorpTrainPolicyService);

  /** A tap anywhere closes the sheet, except on a button, which has its own action. */
  protected tap({ target }: Event): void {
    if (!(target as Element).closest('button, ion-button')) this.close();
  }
}
