import { Component, inject, output } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { CorpIntFlightPolicyService } from '../corp-product-policy.service';
import { PolicyWindowComponent } from '../policy-window/policy-window.component';

/** The travel rules for international flights. */
@Component({
  selector: 'app-int-flight-approval-policy',
  imports: [PolicyWindowComponent],
  template: `<app-policy-window [policy]="policy" (leave)="close()" />`,
  host: { class: 'mvr-sheet' },
})
export class IntFlightApprovalPolicyComponent {
  private readonly policies = inject(CorpIntFlightPolicyService);
  private readonly closeWindow = injectCloseWindow();
  readonly dismiss = output<void>();

  protected readonly policy = new LoadedRecord(() => this.policies.getCorpPolicyDetail());

  constructor() {
    this.policy.loadOnceOpen();
  }

  protected close(): void {
    this.dismiss.emit();
    void this.closeWindow();
  }
}
