import { FormControl, FormGroup } from '@angular/forms';
import { DocType } from '@app/core/constants';
import { required } from '@app/shared/format/forms/blanks';
import type { OrganisationPassenger } from '../../shared/booking-records';

const needed = (value: string | null | undefined) =>
  new FormControl(value ?? '', { nonNullable: true, validators: required });

/** The proof that a passenger is a civil servant: the bank of the official card, or the paying unit. */
export function newIdentityProof(passenger: OrganisationPassenger) {
  const { verifyIdentityBankCode, budgetUnitCode, budgetUnitName } = passenger;
  const proof = new FormGroup({
    isByBank: new FormControl(!budgetUnitCode, { nonNullable: true }),
    verifyIdentityBankCode: needed(budgetUnitCode ? '' : verifyIdentityBankCode),
    budgetUnitCode: needed(budgetUnitCode),
    budgetUnitName: new FormControl(budgetUnitName ?? '', { nonNullable: true }),
  });
  enableField(proof, !budgetUnitCode);
  return proof;
}
export type IdentityProof = ReturnType<typeof newIdentityProof>;

function enableField({ controls }: IdentityProof, isByBank: boolean): void {
  controls[isByBank ? 'verifyIdentityBankCode' : 'budgetUnitCode'].enable();
  controls[isByBank ? 'budgetUnitCode' : 'verifyIdentityBankCode'].disable();
}

export function changeMethod(proof: IdentityProof, isByBank: boolean): void {
  proof.setValue({ isByBank, verifyIdentityBankCode: '', budgetUnitCode: '', budgetUnitName: '' });
  enableField(proof, isByBank);
}

/** Official cards can be checked only with these documents. */
export const allowsCardCheck = (docType: string): boolean =>
  docType === DocType.idCard || docType === DocType.passport;

/**
 * Selects the paying unit as the proof that the passenger is a civil servant, if official cards can't be
 * checked with this document.
 */
export function fitToDocument(proof: IdentityProof, docType: string): void {
  if (proof.controls.isByBank.value && !allowsCardCheck(docType)) changeMethod(proof, false);
}

export function proofFieldsOf(
  proof: IdentityProof,
): Pick<OrganisationPassenger, 'verifyIdentityBankCode' | 'budgetUnitCode' | 'budgetUnitName'> {
  const { verifyIdentityBankCode, budgetUnitCode, budgetUnitName } = proof.getRawValue();
  return { verifyIdentityBankCode, budgetUnitCode, budgetUnitName };
}
