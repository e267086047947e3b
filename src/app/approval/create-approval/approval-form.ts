import { FormControl, FormGroup, ValidatorFn } from '@angular/forms';
import type { TravelEmployee } from '@app/people/records';
import { required } from '@app/shared/format/forms/blanks';

export const transports = ['飞机', '火车', '汽车', '其他'] as const;

const text = (...validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });

const employeeValidator: ValidatorFn = ({ value }) => (value?.length ? null : { empty: true });

/** The form to request a travel approval. Its value is the request. */
export const newApprovalForm = () =>
  new FormGroup({
    travelReason: text(required),
    travelFrom: text(required),
    travelDestination: text(required),
    travelDateStart: text(required),
    travelDateEnd: text(required),
    transport: text(required),
    memo: text(),
    employees: new FormControl<TravelEmployee[]>([], { nonNullable: true, validators: employeeValidator }),
  });
