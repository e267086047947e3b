import { Directive, output } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import type { CorpProductPolicyService } from '../corp-product-policy.service';

/**
 * Base class of the sheets that show the travel policy of one product. Each subclass sets the service of its
 * product.
 */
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
