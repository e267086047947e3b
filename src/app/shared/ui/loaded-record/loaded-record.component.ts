import { Component, computed, input } from '@angular/core';
import { errorStatusOf, isRefusal } from '@app/core/http/app-error';
import { ErrorStatusComponent } from '../error-status/error-status.component';
import { LoadedRecord } from './loaded-record';

/** Stands in place of a record while it loads, and offers another try when it could not be had. */
@Component({
  selector: 'app-loaded-record',
  imports: [ErrorStatusComponent],
  template: `
    @switch (record().status()) {
      @case ('loading') {
        <app-error-status identity="loading" />
      }
      @case ('failed') {
        <app-error-status [identity]="failure()" [message]="refusal()" showRetry (retry)="record().load()" />
      }
    }
  `,
})
export class LoadedRecordComponent {
  readonly record = input.required<Pick<LoadedRecord<unknown>, 'status' | 'error' | 'load'>>();

  /** A record that is gone, or not for this user, is no trouble of the system. */
  protected readonly refusal = computed(() => {
    const error = this.record().error();
    return isRefusal(error) ? error.message : undefined;
  });
  protected readonly failure = computed(() => {
    const error = this.record().error();
    if (!error || this.refusal()) return 'empty';
    return errorStatusOf(error);
  });
}
