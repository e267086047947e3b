import { AbstractControl, FormGroup, ValidationErrors, ValidatorFn } from '@angular/forms';
import { DateValue } from '../dates/dayjs';
import { getForeignPermanentIdInfo, isForeignPermanentResidentId } from './document-numbers';
import {
  getHotelSupplierName,
  groupRatePlansBySupplier,
  hasAvailableRatePlan,
  isRatePlanAvailable,
} from '../hotel/hotel-rate-plans';
import {
  docFields,
  getDocNoError,
  getDocTypeError,
  isChineseNameDoc,
  isDocFieldRequired,
  isDocFieldVisible,
  isIdCardType,
  needsBothNameLanguages,
} from './traveller-documents';
import { required } from '../forms/blanks';

/**
 * Makes the fields required that this kind of document needs, and all others optional. Enabling a field also
 * validates it with the new rules.
 */
export function applyDocFieldRules(form: FormGroup, docType: string | null | undefined): void {
  for (const name of docFields) {
    const field = form.get(name);
    if (field) {
      field.setValidators(isDocFieldRequired(docType, name) ? required : null);
      field.enable({ emitEvent: false });
    }
  }
}

export function docNoValidator(docTypeField: AbstractControl): ValidatorFn {
  return control => (docTypeField.value ? getDocNoError(docTypeField.value, control.value) : null);
}

function showErrors(field: AbstractControl, errors: ValidationErrors | null): void {
  // Setting the same errors again would cause an endless loop on pages that validate after each change.
  if (JSON.stringify(field.errors) !== JSON.stringify(errors)) {
    field.setErrors(errors);
  }
}

/**
 * Checks whether travellers of this nationality and age can use the chosen kind of document. The field
 * `docTypeName` gets the errors, not the form.
 */
export function docFormValidator(
  docTypeName: string,
  nationalityName: string,
  birthdayName: string,
  departureDate?: DateValue | null,
): ValidatorFn {
  return form => {
    const docTypeField = form.get(docTypeName);
    if (docTypeField) {
      form.get('docNo')?.setValidators([required, docNoValidator(docTypeField)]);
      const docType = docTypeField.value;
      const nationality = form.get(nationalityName)?.value;
      const birthday = form.get(birthdayName)?.value;
      showErrors(docTypeField, getDocTypeError({ docType, nationality, birthday, departureDate }));
      if (docType) {
        docTypeField.markAsTouched();
      }
    }
    return null;
  };
}

export const DocRules = {
  needsBothNameLanguages,
  isChineseNameDoc,
  isIdCardType,
  isDocFieldVisible,
  isDocFieldRequired,
  applyDocFieldRules,
  docNoValidator,
  docFormValidator,
  isForeignPermanentResidentId,
  getForeignPermanentIdInfo,
  getHotelSupplierName,
  hasAvailableRatePlan,
  isRatePlanAvailable,
  groupRatePlansBySupplier,
};
