/*
 * Checks that correcting one name leaves the rest of the guest unchanged.
 */
import { editedGuest, newGuestForm } from './guest-form';

it('a guest whose name is corrected keeps nationality, project and travel approval', () => {
  const guest = {
    id: '1',
    surnameEn: 'FITZGERALD',
    givenNameEn: 'CHRISTOPHER ALEXANDER',
    nationality: 'GB',
    departmentId: 'D1',
    projectId: 'P1',
    approvalId: '20316',
    approvalNo: 'SP316',
  };
  const form = newGuestForm(guest);
  // The trailing space must be trimmed away.
  form.patchValue({ givenNameEn: 'CHRISTOPHER ' });
  // GB must come from the guest, since the form itself holds CN.
  expect(editedGuest(form, guest)).toMatchObject({ ...guest, givenNameEn: 'CHRISTOPHER' });
});
