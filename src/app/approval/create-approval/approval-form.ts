import { FormControl, FormGroup, ValidatorFn } from '@angular/forms';
import type { TravelEmployee } from '@app/people/records';
import { chineseToday, phoneToday } from '@app/shared/format/dates/timestamp-of';
import { required } from '@app/shared/format/forms/blanks';

export const transports = ['飞机', '火车', '汽车', '其他'] as const;

const text = (...validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });

/**
 * The first day on which a trip can start: today. The time zone of its place is unknown, so "today" is the
 * earlier of the dates in China and on the phone.
 */
export const firstTravelDay = (): string => (phoneToday() < chineseToday() ? phoneToday() : chineseToday());

/** The chosen day can pass while the form is open: phones keep the app in memory for days. */
const notPast: ValidatorFn = ({ value }) => (value && value < firstTravelDay() ? { past: true } : null);

const employeeValidator: ValidatorFn = ({ value }) => (value?.length ? null : { empty: true });

/** The form to request a travel approval. Its value is the request. */
export const newApprovalForm = () =>
  new FormGroup({
    travelReason: text(required),
    travelFrom: text(required),
    travelDestination: text(required),
    travelDateStart: text(required, notPast),
    travelDateEnd: text(required),
    transport: text(required),
    memo: text(),
    employees: new FormControl<TravelEmployee[]>([], { nonNullable: true, validators: employeeValidator }),
  });
