import { AsyncPipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { kindOfRailDoc } from '@app/shared/format/documents/rail-documents';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { DesensitizationTextComponent } from '@app/shared/ui/desensitization-text/desensitization-text.component';
import { LongNameComponent } from '@app/shared/ui/long-name/long-name.component';
import type { TrainOrderPassenger } from '../../order-records';
import { isStanding } from './standing';

/**
 * Row with name, document and seat of a passenger. Projected content appears below them, or at the end of the
 * row if it has `slot="end"`.
 */
@Component({
  selector: 'app-train-ticket-row',
  imports: [AsyncPipe, DesensitizationTextComponent, DictValuePipe, LongNameComponent],
  template: `
    @let person = passenger();
    <div class="mvr-grow">
      <div class="head">
        <b><app-long-name [name]="person.passengerName" /></b>
        <ng-content select="[beside-name]" />
        <span class="seat">
          @if (seatType() !== 'noSeat') {
            {{ seatType() | dictValue: 'TrainSeatType' | async }}
          }
          @if (isStanding()) {
            <span class="mvr-tag standing">{{ person.seatNo?.replace('无座', '') }}无座</span>
          } @else {
            {{ person.seatNo }}
          }
        </span>
      </div>
      <div class="document">
        <span>{{ kindOf(person.docType) | dictValue: dictionary() | async }}</span>
        <desensitization-text [text]="person.docNo" [cipherText]="person.docNoCiphertext" />
      </div>
      <ng-content />
    </div>
    <ng-content select="[slot=end]" />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 8px;
    }
    :host(:not(:first-of-type)) {
      margin-top: 12px;
      padding-top: 12px;
      border-top: 1px solid var(--mvr-line);
    }
    .head {
      display: flex;
      align-items: baseline;
      gap: 8px;
    }
    b {
      min-width: 0;
      font-size: 15px;
      font-weight: 600;
      overflow-wrap: anywhere;
    }
    .seat {
      flex: none;
      margin-inline-start: auto;
      font-size: 14px;
    }
    .standing {
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
      font-size: 13px;
    }
    .document {
      display: flex;
      gap: 8px;
      margin-top: 6px;
      color: var(--mvr-text-2);
      font-size: 13px;

      > span {
        flex: none;
      }
    }
  `,
})
export class TrainTicketRowComponent {
  readonly passenger = input.required<TrainOrderPassenger>();
  /** The seat class of the ticket. Leave it out if the page shows it elsewhere. */
  readonly seatType = input<string>();
  /** The dictionary with the names of the document types. */
  readonly dictionary = input<'DocType' | 'TrainDocType'>('DocType');
  protected readonly isStanding = computed(() => isStanding(this.passenger(), this.seatType()));
  protected readonly kindOf = kindOfRailDoc;
}
