/*
 * Turns one authorisation into a card with a stamp, a status text and four rows. The buttons for a
 * decision need both manage mode and `canAudit` on the sheet, so the status affects only the look
 * and the text. Events carry the whole sheet to the parent, which takes the decision further and
 * sets `isDeciding` meanwhile.
 */
import { AsyncPipe } from '@angular/common';
import { Component, computed, input, output } from '@angular/core';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import type { AuthorizeSheet } from '../records';
import { AuditButtonsComponent } from '../sheet-card/audit-buttons.component';
import { SheetCardComponent, SheetCardRow } from '../sheet-card/sheet-card.component';
import { statusLook } from './status-look';

/** The card of an authorisation, which an order needs if it violates the travel policy. */
@Component({
  selector: 'app-auth-item',
  imports: [AsyncPipe, AuditButtonsComponent, DictValuePipe, SheetCardComponent],
  template: `
    <app-sheet-card [rows]="rows()" (opened)="opened.emit(authorizeSheet())">
      <img class="stamp" corner alt="" [src]="look().stamp" />
      <span class="status" [style.color]="look().colour">
        {{ authorizeSheet().status | dictValue: 'AuthorizeStatus' | async }}
      </span>
      @if (isManageMode() && authorizeSheet().canAudit) {
        <app-audit-buttons
          [disabled]="isDeciding()"
          (agreed)="pass.emit(authorizeSheet())"
          (rejected)="reject.emit(authorizeSheet())"
        />
      }
    </app-sheet-card>
  `,
  styleUrl: './sheet-item.scss',
})
export class AuthItemComponent {
  readonly authorizeSheet = input.required<AuthorizeSheet>();
  readonly isManageMode = input.required<boolean>();
  /**
   * Optional and false by default, so the buttons are enabled unless the parent says that a
   * decision is running.
   */
  readonly isDeciding = input(false);
  readonly opened = output<AuthorizeSheet>();
  readonly reject = output<AuthorizeSheet>();
  readonly pass = output<AuthorizeSheet>();

  /**
   * The first argument selects the looks for authorisations, as the travel approval card uses the
   * same function with 'approval'.
   */
  protected readonly look = computed(() => statusLook('authorize', this.authorizeSheet().status));
  protected readonly rows = computed<SheetCardRow[]>(() => {
    // The defaults replace undefined fields, so a sheet without an order number still has its row,
    // with an empty text.
    const { travellerName = '', bigOrderNo = '', travelDate = '', orderDesc = '' } = this.authorizeSheet();
    return [
      { label: '申请人:', lines: [travellerName] },
      { label: '订单号:', lines: [bigOrderNo] },
      { label: '出发时间:', lines: [travelDate] },
      { label: '说明:', lines: [orderDesc] },
    ];
  });
}
