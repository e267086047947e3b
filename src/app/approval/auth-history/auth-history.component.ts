/*
 * Turns the history entries of an authorisation into steps and hands them to the shared flow
 * history, together with the dictionary for their status codes. The steps follow the input, which
 * starts as an empty list.
 */
import { Component, computed, input } from '@angular/core';
import { FlowHistoryComponent } from '../flow-history/flow-history.component';
import { authorizeSteps } from '../flow-history/flow-steps';
import type { AuthorizeHistoryEntry } from '../records';

/** The steps of an authorisation so far. */
@Component({
  selector: 'app-auth-history',
  imports: [FlowHistoryComponent],
  template: `<app-flow-history caption="授权流程" dictionary="AuthorizeStatus" [steps]="steps()" />`,
})
export class AuthHistoryComponent {
  readonly authorizeHis = input<readonly AuthorizeHistoryEntry[]>([]);
  protected readonly steps = computed(() => authorizeSteps(this.authorizeHis()));
}
