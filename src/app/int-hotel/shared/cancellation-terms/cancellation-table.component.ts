/*
 * Renders one row for each fee, with the date from which it applies. The rows keep the order of
 * the input, as nothing is sorted here, and they are tracked by index, so two fees may share a
 * date. A missing amount is shown as 0.
 */
import { Component, input } from '@angular/core';
import type { IntHotelCancellationPolicy } from '../../records';

/** The table of cancellation fees, by date. */
@Component({
  selector: 'app-int-hotel-cancellation-table',
  template: `
    <table>
      <thead>
        <tr>
          <th scope="col">北京时间</th>
          <th scope="col">扣取金额</th>
        </tr>
      </thead>
      <tbody>
        @for (step of policies(); track $index) {
          <tr>
            <td>{{ step.fromDate }}起</td>
            <td>{{ step.amount || 0 }}</td>
          </tr>
        }
      </tbody>
    </table>
  `,
  styles: `
    table {
      width: 100%;
      border-collapse: collapse;
      font-size: 14px;
      font-variant-numeric: tabular-nums;
    }

    th {
      background: var(--mvr-page);
      color: var(--mvr-text-2);
      font-weight: 400;
    }

    th,
    td {
      padding: 10px 12px;
      text-align: start;
    }

    th:last-child,
    td:last-child {
      text-align: end;
    }

    td {
      border-bottom: 1px solid var(--mvr-line);
    }
  `,
})
export class IntHotelCancellationTableComponent {
  /**
   * Without fees, the table shows only its head.
   */
  readonly policies = input<readonly IntHotelCancellationPolicy[]>([]);
}
