/*
 * Stands in for a record that can't be shown yet: a loading sign while it loads, or an error whose
 * retry button calls `load` on the same record. With the status "shown" no case matches, and
 * nothing is rendered.
 */
import { Component, computed, input } from '@angular/core';
import { ErrorStatusComponent } from '../error-status/error-status.component';
import { failureOf } from '../error-status/failure';
import { LoadedRecord } from './loaded-record';

/** Shown while a `LoadedRecord` is loading or after it failed to load. The user can retry. */
@Component({
  selector: 'app-loaded-record',
  imports: [ErrorStatusComponent],
  template: `
    @switch (record().status()) {
      @case ('loading') {
        <app-error-status identity="loading" />
      }
      @case ('failed') {
        <app-error-status
          [identity]="failure().identity"
          [message]="failure().message"
          showRetry
          (retry)="record().load()"
        />
      }
    }
  `,
})
export class LoadedRecordComponent {
  /**
   * `Pick` leaves out the record's type and private members, so a page can pass a `LoadedRecord`
   * of any type.
   */
  readonly record = input.required<Pick<LoadedRecord<unknown>, 'status' | 'error' | 'load'>>();

  protected readonly failure = computed(() => {
    const error = this.record().error();
    // A record can fail without an error, for example after an empty response.
    return error ? failureOf(error) : { identity: 'empty', message: undefined };
  });
}
