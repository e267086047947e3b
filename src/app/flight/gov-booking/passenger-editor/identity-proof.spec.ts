/*
 * Tests that the proof form requires exactly one of bank and paying unit, and that the document
 * type can force the paying unit.
 */
import { changeMethod, fitToDocument, newIdentityProof, proofFieldsOf } from './identity-proof';

const passenger = { passengerName: '林知远', wasEmployee: true };

it('asks for a bank or for a paying unit, never for both', () => {
  // The passenger has no budgetUnitCode, so the form starts with the bank method and an empty,
  // required bank.
  const proof = newIdentityProof(passenger);
  expect(proof.valid).toBe(false);
  proof.patchValue({ verifyIdentityBankCode: '621661' });
  expect(proof.valid).toBe(true);
  // Clears the bank code and disables its field, so validity now depends on the unit code alone.
  changeMethod(proof, false);
  expect(proof.valid).toBe(false);
  proof.patchValue({ budgetUnitCode: '4403002', budgetUnitName: '审计局' });
  expect(proof.valid).toBe(true);
  expect(proofFieldsOf(proof)).toEqual({
    verifyIdentityBankCode: '',
    budgetUnitCode: '4403002',
    budgetUnitName: '审计局',
  });
});

it.each([
  ['Passport', '621661', true],
  ['ForeignCard', '', false],
])('with a %s the proof has the bank "%s"', (docType, verifyIdentityBankCode, isByBank) => {
  const proof = newIdentityProof({ ...passenger, verifyIdentityBankCode: '621661' });
  fitToDocument(proof, docType);
  // getRawValue is needed because the bank field is disabled in the ForeignCard row and would be
  // absent from value.
  expect(proof.getRawValue()).toMatchObject({ verifyIdentityBankCode, isByBank });
});
