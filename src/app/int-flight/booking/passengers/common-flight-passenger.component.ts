/*
 * Shows one chosen passenger as a card, or as a name with a spinner while `record` is undefined.
 * Names, document and booking details are derived from the `passenger` input, so the card follows
 * when its parent passes new data. The component changes nothing itself: it emits the record to
 * edit or the id to remove, and the parent acts on it.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { PassengerCardComponent } from '@app/booking/passenger-card/passenger-card.component';
import { AlertService } from '@app/core/feedback/alert.service';
import { escapeHtml } from '@app/core/feedback/escape-html';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import type { CommonFlightPassenger } from '../../booking-records';
import type { ChosenPassenger } from './chosen-passengers';

/** Card of one chosen passenger. It shows only the name until the passenger's data have loaded. */
@Component({
  selector: 'app-common-flight-passenger',
  imports: [IonSpinner, PassengerCardComponent, ThrottleClickDirective],
  template: `
    @if (passenger().record; as record) {
      <app-passenger-card
        [passenger]="shown()"
        [hasWarning]="!!error()"
        [canDelete]="canDelete()"
        (remove)="remove.emit(passenger().passengerId)"
        (edit)="edit.emit(record)"
      >
        @if (error(); as text) {
          <button
            warning
            type="button"
            class="mvr-plain-button"
            (throttleClick)="showErrorDetail(text, record)"
          >
            {{ text }}
          </button>
        }
      </app-passenger-card>
    } @else {
      <div class="mvr-between">
        <b>{{ shown().passengerName }}</b>
        <ion-spinner aria-label="正在加载" />
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    button {
      min-height: 32px;
      padding: 0;
      color: var(--mvr-danger-text);
    }
    .mvr-between {
      min-height: 64px;
      padding: 0 16px;
    }
  `,
})
export class CommonFlightPassengerComponent {
  private readonly alert = inject(AlertService);

  readonly passenger = input.required<ChosenPassenger>();
  readonly canDelete = input(true);
  /**
   * Emits the loaded record, either from the card itself or from the button in the error dialog.
   */
  readonly edit = output<CommonFlightPassenger>();
  /** Emits the passenger's id when the user removes them. */
  readonly remove = output<string>();

  /**
   * Undefined while the data load and empty if nothing is missing. Both count as false in the
   * template, so neither shows a warning.
   */
  protected readonly error = computed(() => this.passenger().checkResult?.error);
  /**
   * Prefers the record's English name to the one from the list, since the user may have edited it.
   * With both languages the result is 'LIN/ZHIYUAN (林远)'; with one, that name alone; with none, an
   * empty text. A half-filled English name falls back to the list's name.
   */
  protected readonly shown = computed(() => {
    const { nameEn, nameCn, record } = this.passenger();
    const { surnameEn, givenNameEn, belongedDeptName, doc, projectName, approvalNo } = record ?? {};
    const onTicket = surnameEn && givenNameEn ? `${surnameEn}/${givenNameEn}` : nameEn;
    // `??` turns null into undefined for the optional texts.
    return {
      passengerName: onTicket && nameCn ? `${onTicket} (${nameCn})` : (onTicket ?? nameCn ?? ''),
      belongedDeptName: belongedDeptName ?? undefined,
      docType: doc?.docType,
      docNo: doc?.docNo,
      projectName: projectName ?? undefined,
      approvalNo: approvalNo ?? undefined,
    };
  });

  /**
   * The dialog keeps the text and record from the moment of the tap, so '去修改' emits that record
   * even if the input has changed since.
   */
  protected showErrorDetail(text: string, record: CommonFlightPassenger): void {
    this.alert.show({
      header: '填写错误提示',
      message: escapeHtml(text),
      buttons: ['确定', { text: '去修改', handler: () => this.edit.emit(record) }],
    });
  }
}
