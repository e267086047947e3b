import { Component, computed, input } from '@angular/core';
import { AppError } from '@app/core/http/app-error';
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
        <app-error-status [identity]="failure()" showRetry (retry)="record().load()" />
      }
    }
  `,
})
export class LoadedRecordComponent {
  readonly record = input.required<Pick<LoadedRecord<unknown>, 'status' | 'error' | 'load'>>();

  protected readonly failure = computed(() => {
    const error = this.record().error();
    return error instanceof AppError ? error.errorStatus : 'system_error';
  });
}
