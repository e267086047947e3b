/*
 * Renders a table of the rules that `flightRules` derives from the policy, followed by the
 * organisation's additional remark if it has one. The rows are computed again when the `policy`
 * input changes, and each row is tracked by its rule's name, so names should differ.
 */
import { Component, computed, input } from '@angular/core';
import type { FlightPolicyConfig } from '../records';
import { flightRules } from './flight-rules';

/** Shows the organisation's rules for domestic flights. */
@Component({
  selector: 'app-flight-standard',
  template: `
    <h3>
      <img src="assets/imgs/policy/prefix-area.png" alt="" />国内机票差标<img
        src="assets/imgs/policy/postfix-area.png"
        alt=""
      />
    </h3>
    @if (showRules()) {
      <table>
        @for (rule of rules(); track rule.name) {
          <tr>
            <th scope="row" class="rule">{{ rule.name }}</th>
            <td>{{ rule.text }}</td>
          </tr>
        }
      </table>
    }
    @if (policy().travelRequirement; as requirement) {
      <p class="requirement">补充说明：{{ requirement }}</p>
    }
  `,
  styleUrl: './standards.scss',
})
export class FlightStandardComponent {
  readonly policy = input.required<FlightPolicyConfig>();
  /**
   * If false, only the table is left out; the heading and the remark stay.
   */
  readonly showRules = input(true);
  protected readonly rules = computed(() => flightRules(this.policy()));
}
