/*
 * Shows a status as a text with an optional icon, and below it the labelled reason for the
 * request. The status code passes through two pipes: one picks the icon, the other looks up the
 * text in the dictionary that the parent names. That text comes through the async pipe, so the
 * prefix can appear before it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { StatusIconPipe } from '@app/shared/format/pipes/status-icon.pipe';

/** The status of a travel approval or authorisation, and the reason for the request. */
@Component({
  selector: 'app-sheet-status',
  imports: [AsyncPipe, DictValuePipe, IonIcon, StatusIconPipe],
  template: `
    <div class="mvr-row">
      @if (status() | statusIcon; as icon) {
        <ion-icon aria-hidden="true" [src]="icon.url" [color]="icon.color" />
      }
      <strong>{{ prefix() }}{{ status() | dictValue: dictionary() | async }}</strong>
    </div>
    @if (reason()) {
      <p>
        <span>{{ reasonLabel() }}</span>{{ reason() }}
      </p>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    ion-icon {
      font-size: 28px;
    }
    strong {
      font-size: 18px;
      font-weight: 600;
    }
    p {
      display: flex;
      margin: 10px 0 0;
      font-weight: 500;
      overflow-wrap: anywhere;
    }
    span {
      flex: none;
      margin-right: 12px;
      color: var(--mvr-text-2);
      font-weight: 400;
    }
  `,
  host: { class: 'mvr-card' },
})
export class SheetStatusComponent {
  readonly status = input.required<string | undefined>();
  /**
   * Must fit the kind of record that the status comes from, since the code alone doesn't tell
   * which dictionary to use.
   */
  readonly dictionary = input.required<'ApprovalStatus' | 'AuthorizeStatus'>();
  /** In the text "改签待授权", "改签" is the prefix and "待授权" the status. */
  readonly prefix = input('');
  readonly reasonLabel = input.required<string>();
  /**
   * If empty or absent, the whole paragraph is left out, including the required label.
   */
  readonly reason = input<string>();
}
