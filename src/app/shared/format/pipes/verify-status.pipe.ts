/*
 * Gives templates the `VerifyState` of a record, not just a text, so they can bind to its fields.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { verifyStateOf, VerifyState } from '../flight/flight-labels';

@Pipe({ name: 'verifyStatus' })
export class VerifyStatusPipe implements PipeTransform {
  transform(record: { readonly verifyStatus?: string } | null | undefined): VerifyState {
    return verifyStateOf(record);
  }
}
