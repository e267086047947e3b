/*
 * Turns one travel approval into a card with a stamp, a status text, five rows of text and the
 * buttons that fit the situation. Buttons appear only while the status is 'WaitApproval' and the
 * user hasn't decided yet: agree and reject in manage mode, withdraw otherwise. The card changes
 * nothing itself. It emits the whole travel approval, and the parent acts on it and reports back
 * through `isDeciding`.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import type { ApprovalSheet } from '../records';
import { AuditButtonsComponent } from '../sheet-card/audit-buttons.component';
import { SheetCardComponent, SheetCardRow } from '../sheet-card/sheet-card.component';
import { legTexts, travellersOf } from '../sheet-texts';
import { statusLook } from './status-look';

/** The card of a travel approval. */
@Component({
  selector: 'app-approval-item',
  imports: [
    AsyncPipe,
    AuditButtonsComponent,
    DictValuePipe,
    IonButton,
    SheetCardComponent,
    ThrottleClickDirective,
  ],
  template: `
    <app-sheet-card [rows]="rows()" (opened)="opened.emit(approval())">
      <img class="stamp" corner alt="" [src]="look().stamp" />
      <span class="status" [style.color]="look().colour">
        {{ approval().status | dictValue: 'ApprovalStatus' | async }}
      </span>
      @if (approval().status === 'WaitApproval' && !isHandled()) {
        @if (isManageMode()) {
          <app-audit-buttons
            [disabled]="isDeciding()"
            (agreed)="pass.emit(approval())"
            (rejected)="reject.emit(approval())"
          />
        } @else {
          <ion-button
            fill="outline"
            color="medium"
            [disabled]="isDeciding()"
            (throttleClick)="cancel.emit(approval())"
            >撤销</ion-button
          >
        }
      }
    </app-sheet-card>
  `,
  styleUrl: './sheet-item.scss',
})
export class ApprovalItemComponent {
  readonly approval = input.required<ApprovalSheet>();
  /**
   * Chooses between the two kinds of buttons, but doesn't show any by itself: status and
   * `isHandled` are checked first.
   */
  readonly isManageMode = input.required<boolean>();
  /** True if the user has already decided. The travel approval may still wait for another approver. */
  readonly isHandled = input(false);
  /**
   * Disables the buttons while a decision is running, so that the same travel approval isn't
   * decided twice.
   */
  readonly isDeciding = input(false);
  readonly opened = output<ApprovalSheet>();
  readonly cancel = output<ApprovalSheet>();
  readonly reject = output<ApprovalSheet>();
  readonly pass = output<ApprovalSheet>();

  /**
   * Computed from the status, so stamp and colour change together when the parent passes an
   * updated travel approval.
   */
  protected readonly look = computed(() => statusLook('approval', this.approval().status));
  /**
   * Places and dates are passed on as separate lines, while the transports are joined into one:
   * two entries A and B become the single line "A B". A missing travel reason becomes an empty
   * line, so there are five rows in each case.
   */
  protected readonly rows = computed<SheetCardRow[]>(() => {
    const sheet = this.approval();
    const { places, dates, transports } = legTexts(sheet);
    return [
      { label: '出差人:', lines: [travellersOf(sheet)] },
      { label: '行程:', lines: places },
      { label: '出差时间:', lines: dates },
      { label: '出差事由:', lines: [sheet.travelReason ?? ''] },
      { label: '交通工具:', lines: [transports.join(' ')] },
    ];
  });
}
