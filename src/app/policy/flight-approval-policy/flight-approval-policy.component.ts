/*
 * Loads the domestic flight policy and derives from it what the sheet shows. `policy` holds the
 * response, `standard` narrows it down to the flight rules, and `showBookingPolicy` decides
 * whether these are listed. While there is no response, the derived values are undefined or false,
 * so the policy name and the standard stay hidden. Leaving the window runs `close`.
 */
import { Component, computed, inject, output } from '@angular/core';
import { injectCloseWindow } from '@app/shared/ui/alert-window/close-window';
import { LoadedRecord } from '@app/shared/ui/loaded-record/loaded-record';
import { CorpFlightPolicyService } from '../corp-product-policy.service';
import { AuthorizeRulesComponent } from '../policy-rules/authorize-rules.component';
import { FlightStandardComponent } from '../policy-rules/flight-standard.component';
import { PolicySectionComponent } from '../policy-rules/policy-section.component';
import { PolicyWindowComponent } from '../policy-window/policy-window.component';

/** A sheet over the flight list or the list of cabins that shows the travel policy for domestic flights. */
@Component({
  selector: 'app-flight-approval-policy',
  imports: [AuthorizeRulesComponent, FlightStandardComponent, PolicySectionComponent, PolicyWindowComponent],
  template: `
    <app-policy-window [policy]="policy" (leave)="close()">
      <app-policy-section title="超标授权" icon="overrun-auth">
        <app-authorize-rules [policy]="policy.value()?.authorizePolicy" />
        @if (policy.value()?.travelPolicy?.configName; as name) {
          <p>差旅政策名称：{{ name }}</p>
        }
        @if (standard(); as standard) {
          @if (standard.enabled) {
            <app-flight-standard [policy]="standard" [showRules]="showBookingPolicy()" />
          }
        }
      </app-policy-section>
    </app-policy-window>
  `,
  styles: `
    p {
      margin: 8px 0 0;
    }
  `,
  host: { class: 'mvr-sheet' },
})
export class FlightApprovalPolicyComponent {
  private readonly policies = inject(CorpFlightPolicyService);
  private readonly closeWindow = injectCloseWindow();
  readonly dismiss = output<void>();

  /**
   * The request is passed as a function, so that `LoadedRecord` can build a new one whenever it
   * loads.
   */
  protected readonly policy = new LoadedRecord(() => this.policies.getCorpPolicyDetail());
  /**
   * Also undefined if the response has no travel policy or no configuration in it, and the
   * template then skips the standard.
   */
  protected readonly standard = computed(() => this.policy.value()?.travelPolicy?.policyConfig);
  /** The rules for domestic flights are shown only if at least one of these three is enabled. */
  protected readonly showBookingPolicy = computed(() => {
    const rules = this.standard();
    // If only `preDaysEnabled` is set, this is true. Without loaded rules, the chain ends in
    // undefined and `!!` turns it into false.
    return !!(rules?.compareHoursEnabled || rules?.discountLimitEnabled || rules?.preDaysEnabled);
  });

  constructor() {
    this.policy.loadOnceOpen();
  }

  /**
   * Informs a parent that listens to `dismiss`, then closes the window. The result of
   * `closeWindow` is ignored, as nothing follows it.
   */
  protected close(): void {
    this.dismiss.emit();
    void this.closeWindow();
  }
}
