/*
 * Builds the reactive form for a trip application, in which everything but the memo is required.
 */
import { FormControl, FormGroup, ValidatorFn, Validators } from '@angular/forms';
import type { TravelEmployee } from '@app/people/records';

export const transports = ['飞机', '火车', '汽车', '其他'] as const;

/**
 * A text control that starts empty. Being nonNullable, it goes back to '' on a reset, not to null.
 */
const text = (...validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });

/**
 * Reports the error "empty" for a missing list as well as for one without travellers.
 */
const employeeValidator: ValidatorFn = ({ value }) => (value?.length ? null : { empty: true });

/** What an application for a trip asks for. Its value is the request. */
export const newApplicationForm = () =>
  new FormGroup({
    travelReason: text(Validators.required),
    travelFrom: text(Validators.required),
    travelDestination: text(Validators.required),
    travelDateStart: text(Validators.required),
    travelDateEnd: text(Validators.required),
    transport: text(Validators.required),
    memo: text(),
    employees: new FormControl<TravelEmployee[]>([], { nonNullable: true, validators: employeeValidator }),
  });
