import { Directive, output } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import type { CorpProductPolicyService } from '../corp-product-policy.service';

/** A window with the travel rules of one product; each subclass names the product's service. */
@Directive({ host: { class: 'mvr-sheet' } })
export abstract class PolicySheet {
  protected abstract readonly policies: CorpProductPolicyService;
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
