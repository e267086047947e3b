/*
 * Compares two sets of rules that have to agree: whatever the passenger editor accepts,
 * `missingItemsOf` must find complete. `accepted` runs through the combinations in a real
 * `DocumentEditing` and yields the valid results, which the test then passes to the booking's
 * rules.
 */
import { TestBed } from '@angular/core/testing';
import { DocType } from '@app/core/constants';
import { missingItemsOf, tmcPassengerRequirements } from '../passenger-rules';
import { DocumentEditing } from './document-editing';
import type { EditedPerson, PassengerDoc } from './document-form';

const lastDay = '2099-01-12';
const context = { departureDate: '2099-01-10', lastDay, priceSources: ['IBEPLUS'], config: {} };
const numbers: Partial<Record<string, string>> = {
  [DocType.idCard]: '320106201604211538',
  [DocType.hKMATWResidenceCard]: '320106201604211538',
  [DocType.foreignCard]: '911000198502280011',
};
const kinds = Object.values(DocType);
/**
 * No date, the day before the last flight, that very day and a later one: a document must still be
 * valid on `lastDay` itself.
 */
const ends = ['', '2099-01-11', lastDay, '2100-01-01'];
const nationalities = ['', 'CN', 'HK', 'GB'];
/**
 * On the day of departure these passengers are 113, 15 and 1 years old.
 */
const birthdays = ['1985-06-15', '2084-01-01', '2098-01-01'];

/**
 * Fills in the passenger editor with all combinations of document, expiry date, nationality and birthday, and
 * yields the passengers that the editor accepts.
 */
function* accepted(from: string, onFile: PassengerDoc[]): Generator<EditedPerson> {
  const person = { nationality: from, birthday: birthdays[0], gender: 'Male' };
  for (const docType of kinds) {
    // `DocumentEditing` calls `takeUntilDestroyed`, which needs an injection context.
    const editing = TestBed.runInInjectionContext(
      () => new DocumentEditing(person, { docs: onFile, canCorrect: false, lastDay }),
    );
    // Selected before the other fields, because a new kind clears the number, expiry date and
    // nationality.
    editing.form.patchValue({ docType });
    for (const docExpiredDate of ends)
      for (const nationality of nationalities)
        for (const birthday of birthdays) {
          const docNo = numbers[docType] ?? 'E1234567';
          // `docNo` comes first: its subscription fills in other fields, which the values after it
          // then replace.
          editing.form.patchValue({ docNo, docExpiredDate, nationality, birthday });
          if (editing.form.valid) yield editing.result();
        }
  }
}

it.each(['CN', 'HK'])('a person from %s whom the editor accepts is complete in the booking', from => {
  const old = { docType: DocType.passport, docNo: 'E7654321', expiredDate: '2020-01-01' };
  const people = [[], [old], [{ ...old, expiredDate: '2100-01-01' }]].flatMap(docs => [
    ...accepted(from, docs),
  ]);
  // Without this, the test would also pass if the editor accepted nobody.
  expect(people.length).toBeGreaterThan(50);
  const incomplete = people.filter(
    person =>
      missingItemsOf(
        { wasEmployee: false, passengerName: '陈大文', ...person },
        tmcPassengerRequirements,
        context,
        false,
      ).length,
  );
  expect(incomplete).toEqual([]);
});
