/*
 * Draws a card with a tag, labelled rows and two buttons, and reports taps through its outputs. It
 * decides nothing itself: the parent has to act on `opened`, `agreed` and `rejected`.
 */
import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';

export interface AuditCardRow {
  label: string;
  /** One text a line. */
  lines: string[];
}
/** Where a card stands seen from the one in front. */
export type CardPosition = 'pre' | 'current' | 'next';

/** The look shared by the sheets that wait for the user. */
@Component({
  selector: 'app-audit-card',
  imports: [IonButton, ThrottleClickDirective],
  template: `
    <div class="body" (throttleClick)="opened.emit()">
      <span class="mvr-tag">{{ kind() }}</span>
      <dl>
        @for (row of rows(); track row.label) {
          <dt>{{ row.label }}</dt>
          <dd>
            @for (line of row.lines; track $index) {
              <span>{{ line }}</span>
            }
          </dd>
        }
      </dl>
    </div>
    <footer>
      <ion-button size="small" fill="outline" color="medium" (throttleClick)="rejected.emit()"
        >拒绝</ion-button
      >
      <ion-button size="small" fill="outline" (throttleClick)="agreed.emit()">同意</ion-button>
    </footer>
  `,
  styleUrl: './audit-card.component.scss',
  host: { '[class]': 'position()' },
})
export class AuditCardComponent {
  readonly kind = input.required<string>();
  /**
   * The labels must differ within a card, since the rows are tracked by them. Equal lines are
   * fine, as they are tracked by index.
   */
  readonly rows = input.required<AuditCardRow[]>();
  /**
   * Becomes a class of the host, for the stylesheet.
   */
  readonly position = input.required<CardPosition>();
  /**
   * Comes only from the body. The buttons are outside it, so a tap on them doesn't open the sheet
   * as well.
   */
  readonly opened = output<void>();
  readonly agreed = output<void>();
  readonly rejected = output<void>();
}
