/*
 * Tests the passenger editor's state without rendering a component. `open` builds a new injector
 * for a given passenger and trip, and the tests then change the document or name controls as a
 * user would and read the outcome from `finish`. That method returns `undefined` for an incomplete
 * passenger, which is why many expectations use `?.` and `undefined`. The routing and toast
 * services are stubs; the editing services and form rules are real.
 */
import { TestBed } from '@angular/core/testing';
import { RouterService } from '@app/core/navigation/router.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { FlightFillOrderConfigStatus, OrganisationPassenger } from '../../shared/booking-records';
import { FlightPassengerEditService } from '../fill-order/flight-passenger-edit.service';
import { PassengerEditingService } from './passenger-editing.service';

const both = { surnameCn: '林', givenNameCn: '知远', surnameEn: 'LIN', givenNameEn: 'ZHIYUAN' };
/**
 * Birthday and gender agree with the ID number: its digits 7 to 14 are 19491231, and the 17th
 * digit, 2, is even, which means female.
 */
const lin: OrganisationPassenger = {
  ...both,
  id: '1',
  wasEmployee: true,
  passengerName: '林知远',
  docType: 'IdCard',
  docNo: '11010519491231002X',
  birthday: '1949-12-31',
  gender: 'Female',
  nationality: 'CN',
  belongedDeptId: 'D1',
  belongedDeptName: '财务部',
};
const foreigner = { surnameCn: '', givenNameCn: '' };
/**
 * `passengerName` differs from the saved name 林知远 on purpose, so a test can tell which of the two
 * the editor used.
 */
const typed = { ...lin, wasEmployee: false, passengerName: '林zhi远' };

function open(
  passenger: OrganisationPassenger,
  isOnBusiness: boolean,
  config: FlightFillOrderConfigStatus = {},
) {
  const back = vi.fn();
  TestBed.resetTestingModule();
  TestBed.configureTestingModule({
    providers: [
      FlightPassengerEditService,
      PassengerEditingService,
      { provide: RouterService, useValue: { back } },
      { provide: ToastService, useValue: { showToast: vi.fn() } },
    ],
  });
  const edits = TestBed.inject(FlightPassengerEditService);
  // `setup` has to run before `PassengerEditingService` is injected, because that service copies
  // the passenger, the dates and the config in its field initialisers.
  edits.setup(config, '2027-01-10', ['IBEPLUS'], passenger, isOnBusiness, false);
  const editing = TestBed.inject(PassengerEditingService);
  // Fills in a document that is still valid on the flight date, 2027-01-10. Without a second
  // argument, the nationality is CN.
  const choose = (docType: string, nationality = 'CN') => {
    editing.document.form.controls.docType.setValue(docType);
    editing.document.form.patchValue({ docNo: 'E1234567', docExpiredDate: '2031-01-01', nationality });
  };
  return { editing, edits, back, choose };
}

// Colleagues' names come from the saved fields, not from the text fields. With the US passport,
// the empty English surname leaves no name on file, so `finish` returns `undefined`.
it.each<[string, string, Partial<OrganisationPassenger>, string | undefined]>([
  ['IdCard', '', {}, '林知远'],
  ['IdCard', '', { givenNameCn: '知·远' }, '林知·远'],
  ['Passport', 'CN', {}, 'LIN/ZHIYUAN'],
  ['HomeReturnCard', 'HK', {}, 'LIN/ZHIYUAN'],
  ['Passport', 'US', { surnameEn: '' }, undefined],
  ['BirthCertificate', 'CN', {}, '林知远'],
])('the ticket name of a colleague with a %s (%s) and %o is %s', (kind, country, change, expected) => {
  const { editing, choose } = open({ ...lin, ...change }, true);
  if (kind !== 'IdCard') choose(kind, country);
  // A passenger born on 2026-01-01 is one year old on the flight date, whereas lin's own birthday
  // would make the holder of this certificate 77.
  if (kind === 'BirthCertificate') editing.document.form.patchValue({ birthday: '2026-01-01' });
  expect(editing.finish('')?.passengerName).toBe(expected);
});

it('keeps the project and the travel approval of a colleague when another field is corrected', () => {
  // These values pass through the `cost` control: `costOf` fills it when the editor opens, and
  // `businessFields` spreads it over the result.
  const cost = { projectId: 'P1', projectName: '样机试制', approvalId: '20316', approvalNo: 'SP316' };
  const { editing } = open({ ...lin, ...cost }, true);
  editing.document.form.patchValue({ docNo: '11010519491231002X' });
  expect(editing.finish('')).toMatchObject(cost);
});

it('shows why a colleague has no name for the document', () => {
  const { editing } = open({ ...lin, ...foreigner }, true, { canBookingForOthers: true });
  expect(editing.nameOnFile().inValidDocMsg).toContain('中文名');
  expect(editing.finish('')).toBeUndefined();
});

// Outer spaces are trimmed from the result. 李 fails the minimum length of two, Chen龑 fails because
// it doesn't start with a Chinese character, and the empty name fails `required`.
it.each<[string, string | undefined]>([
  ['李晓', '李晓'],
  ['陈yan', '陈yan'],
  [' 李晓 ', '李晓'],
  ['古丽·阿卜杜', '古丽·阿卜杜'],
  ['李', undefined],
  ['Chen龑', undefined],
  ['', undefined],
])('on a private trip, the Chinese name "%s" gives the ticket name %s', (name, expected) => {
  const { editing } = open(typed, false);
  editing.names.patchValue({ chinese: { name } });
  expect(editing.finish('')?.passengerName).toBe(expected);
});

// Each part is trimmed, but the space inside "san feng" stays. A surname or given name of only
// spaces counts as missing.
it.each([
  ['Zhang ', ' san feng', 'Zhang/san feng'],
  ['ZHANG', ' ', undefined],
  ['张', 'SAN', undefined],
])(
  'on a private trip, the English name "%s" "%s" gives the ticket name %s',
  (surnameEn, givenNameEn, expected) => {
    const { editing, choose } = open(typed, false);
    // The document has to change before the names are typed: the change calls `useNames`, which
    // would overwrite them with the saved LIN and ZHIYUAN.
    choose('Passport');
    editing.names.patchValue({ english: { surnameEn, givenNameEn } });
    expect(editing.finish('')?.passengerName).toBe(expected);
  },
);

// The editor opens with the corrected 林yuan, but switching to another kind of document restores
// the saved 林知远.
it('keeps a corrected name until the document changes', () => {
  const { editing, choose } = open({ ...typed, passengerName: '林yuan' }, false);
  expect(editing.finish('')?.passengerName).toBe('林yuan');
  choose('ResidenceBooklet');
  expect(editing.names.getRawValue().chinese.name).toBe('林知远');

  // The passport starts without a nationality. Filling it in later must not reset the names, so
  // the typed LAM survives instead of going back to LIN.
  choose('Passport', '');
  editing.names.patchValue({ english: { surnameEn: 'LAM' } });
  editing.document.form.patchValue({ nationality: 'CN' });
  expect(editing.finish('')?.passengerName).toBe('LAM/ZHIYUAN');
});

it('offers both languages only for the birth certificate of a foreigner', () => {
  const { editing, choose } = open(typed, false);
  expect(editing.document.canSwitchNameMode).toBe(false);
  choose('BirthCertificate', 'US');
  expect(editing.document.canSwitchNameMode).toBe(true);
  editing.document.onSwitchNameMode();
  expect(editing.document.isCNMode()).toBe(false);
  // The switch to English was made for a US nationality. With CN, the certificate allows only the
  // Chinese name, so the mode has to return to Chinese.
  editing.document.form.patchValue({ nationality: 'CN' });
  expect(editing.document.isCNMode()).toBe(true);
});

it('returns the passenger once, with the fare type for the day of the flight', () => {
  // The passenger is 11 years old today, and 12 on the day of the flight.
  vi.useFakeTimers({ now: new Date('2026-01-10T09:00:00+08:00'), toFake: ['Date'] });
  // With number and birthday removed, the ID number typed below is the only source of birthday and
  // gender.
  const { editing, edits, back } = open({ ...lin, docNo: '', birthday: undefined }, true);
  const handed: OrganisationPassenger[] = [];
  edits.watchPassengerChange().subscribe(passenger => handed.push(passenger));
  // The last digit is a checksum. For these first 17 digits it must be 3, so the number ending in
  // 9 is rejected.
  editing.document.form.patchValue({ docNo: '320106201404211539' });
  expect(editing.finish('')).toBeUndefined();
  editing.document.form.patchValue({ docNo: '320106201404211533' });
  const passenger = editing.finish('')!;
  // Two calls stand for a double tap: `isHandedOver` lets only the first one emit the passenger
  // and navigate back.
  editing.returnSelection(passenger);
  editing.returnSelection(passenger);
  // The real clock returns before the final checks, so a failure in one of them can't leave the
  // fake date to later tests.
  vi.useRealTimers();
  expect(back).toHaveBeenCalledTimes(1);
  expect(handed).toEqual([
    expect.objectContaining({
      birthday: '2014-04-21',
      gender: 'Male',
      passengerAgeType: 'Teenager',
      passengerType: 'Adult',
      belongedDeptId: 'D1',
    }),
  ]);
});
