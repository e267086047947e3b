/*
 * Tests the passenger editor's form service without its page, with the route, navigation, toast
 * and booking form replaced by stubs. Each test edits a passenger and checks what the booking form
 * receives. Several feed that result into a second edit, as when a user opens the editor again,
 * because corrections and stored documents must survive this.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { ToastService } from '@app/core/feedback/toast.service';
import { RouterService } from '@app/core/navigation/router.service';
import type { TrainPassenger } from '../../booking-records';
import { TrainFillOrderPassengerService } from '../passengers/train-fill-order-passenger.service';
import { TrainPassengerFormService } from './train-passenger-form.service';

/**
 * Has no `country`, so the service falls back to the nationality "CN". Both the Chinese and the
 * English name are present, so a test can tell which one a document uses.
 */
const sun: TrainPassenger = {
  id: '7',
  employeeId: '7',
  wasEmployee: false,
  surnameCn: '孙',
  givenNameCn: '晓岚',
  surnameEn: 'SUN',
  givenNameEn: 'XIAOLAN',
  passengerName: '孙晓岚',
  docType: 'HKMAPassCard',
  docNo: 'H12345678',
  expiredDate: '2036-01-01',
  birthday: '1990-01-01',
  gender: 'Female',
  mobile: '13800138000',
  nationality: 'CN',
};

/** Opens the passenger editor, fills in `fields`, confirms, and returns what the booking form gets. */
function edit(passenger: TrainPassenger, fields: object, isOnBusiness = false): TrainPassenger {
  const update = vi.fn((edited: TrainPassenger) => edited);
  // A test may call `edit` more than once, and a test module can't be configured again after
  // something was injected from it.
  TestBed.resetTestingModule().configureTestingModule({
    providers: [
      TrainPassengerFormService,
      { provide: ActivatedRoute, useValue: { snapshot: { queryParams: { passenger, isOnBusiness } } } },
      { provide: RouterService, useValue: { back: vi.fn() } },
      { provide: ToastService, useValue: { showToast: vi.fn() } },
      { provide: TrainFillOrderPassengerService, useValue: { update } },
    ],
  });
  const editor = TestBed.inject(TrainPassengerFormService);
  // Fields are set in the order in which the test lists them, and each one triggers the service's
  // handlers at once. List `docType` before `docNo` and `expiredDate`, so that the typed values
  // come after the handler for the new type.
  for (const [name, value] of Object.entries(fields)) {
    const field = editor.person.get(name)!;
    // On the page, the user can't type into disabled fields either.
    if (field.enabled) field.setValue(value);
  }
  editor.confirm();
  // If `confirm` refuses the passenger, `update` is never called and this line throws, so the test
  // fails.
  return update.mock.lastCall![0];
}

it('a corrected name stays until the document or its country changes', () => {
  // The blank at the end checks that the name is trimmed. The second edit touches only the mobile
  // number, so nothing derives the name anew.
  const corrected = edit(sun, { passengerName: '孙晓兰 ' });
  expect(edit(corrected, { mobile: '13900139000' })).toMatchObject({
    passengerName: '孙晓兰',
    mobile: '13900139000',
  });
  const passport = { docType: 'Passport', docNo: 'E12345', expiredDate: '2036-01-01' };
  // A new document type brings back the stored name and drops the correction. For a passport,
  // changing the country to "GB" then switches to the English name.
  const withPassport = edit(corrected, passport);
  expect(withPassport.passengerName).toBe('孙晓岚');
  expect(edit(withPassport, { country: 'GB' }).passengerName).toBe('SUN/XIAOLAN');
});

it('choosing another stored passport fills in its expiry date and country, and keeps the first one', () => {
  const own = { docType: 'Passport', docNo: 'E12345', expiredDate: '2036-01-01' };
  const british = { docType: 'Passport', docNo: 'N54321', expiredDate: '2035-01-01', issueCountry: 'GB' };
  const employeeDocs = [own, british];
  const withBritish = edit({ ...sun, ...own, employeeDocs }, { docNo: 'N54321' });
  // A stored document calls its country `issueCountry`, but the passenger calls it `country`.
  const { issueCountry: country, ...document } = british;
  expect(withBritish).toMatchObject({ ...document, country, passengerName: 'SUN/XIAOLAN', employeeDocs });
  expect(edit(withBritish, { docNo: 'E12345' })).toMatchObject({ ...own, country: 'CN', employeeDocs });
});

it('a renewed permit with the same number gets its new expiry date, and an ID card the stored one', () => {
  const permit = { docType: 'TaiwanCard', docNo: 'T12345678', expiredDate: '2036-01-01' };
  const card = { docType: 'IdCard', docNo: '11010519491231002X', expiredDate: '2020-01-01' };
  // The expired permit comes first, so taking the first entry with a matching number would give
  // 2020 instead of 2036. The only stored ID card is used although its date has passed.
  const employeeDocs = [{ ...permit, expiredDate: '2020-01-01' }, permit, card];
  const withPermit = edit({ ...sun, employeeDocs }, { docType: 'TaiwanCard' });
  expect(withPermit).toMatchObject(permit);
  expect(edit(withPermit, { docType: 'IdCard' })).toMatchObject(card);
});

it("a corrected ID card number doesn't get the expiry date that is stored with the wrong number", () => {
  // The two numbers differ only in their last character. The correction clears the expiry date and
  // also replaces the stored entry, so the wrong number is gone from `employeeDocs`.
  const card = { docType: 'IdCard', docNo: '110105194912310021', expiredDate: '2030-01-01' };
  const corrected = { docNo: '11010519491231002X', expiredDate: '' };
  const passenger = edit({ ...sun, ...card, employeeDocs: [card] }, { docNo: corrected.docNo });
  expect(passenger).toMatchObject({ ...corrected, employeeDocs: [corrected] });
});

it('stored data of an employee are locked, and data typed for this booking can be changed', () => {
  // The gender is missing from the record and stays editable, while the stored birthday is locked
  // and `edit` skips it. The second edit shows that a gender typed earlier doesn't count as stored
  // data.
  const employee = { ...sun, wasEmployee: true, gender: undefined };
  const typed = edit(employee, { gender: 'Male', birthday: '1999-09-09' }, true);
  expect(typed).toMatchObject({ gender: 'Male', birthday: '1990-01-01' });
  expect(edit(typed, { gender: 'Female', birthday: '1999-09-09' }, true)).toMatchObject({
    gender: 'Female',
    birthday: '1990-01-01',
  });
});
