/*
 * Checks how four kinds of booking treat travel documents: domestic flights, civil servants'
 * private flights, trains and flights abroad. The first test gives the same traveller to all four
 * and compares which document each selects first. The second types many combinations of document
 * data into each product's editor. Whatever an editor accepts, the passenger card must accept too,
 * and the order must contain the number that the editor showed. All dates are counted from today,
 * so the sample documents keep their distance from the trip.
 */
import type { FrequentTraveller, TravellerDoc } from '@app/people/records';
import {
  checkedPassenger,
  passengerOfTraveller as flightPassengerOf,
  tmcPassengerRequirements,
} from '@app/flight/booking/passenger-rules';
import {
  applyKind as applyFlightKind,
  documentOf,
  fillDocument,
  newDocumentForm,
} from '@app/flight/booking/passenger-editor/document-form';
import { travellerWith } from '@app/flight/gov-booking/frequent-editor/traveller-record';
import { checkedGpSkPassenger, gpSkPassengerOf } from '@app/flight/gov-booking/passengers/gp-sk-passenger';
import {
  fieldsOf,
  newPassengerForm as newFormAbroad,
  passengerOf as passengerAbroad,
  problemsOf,
} from '@app/int-flight/booking/passenger-editor/passenger-form';
import { buildFlightPassenger, checkFlightPassenger } from '@app/int-flight/booking/passenger-rules';
import { docRequirementsAbroad } from '@app/int-flight/booking/doc-requirements';
import { dayjs } from '@app/shared/format/dates/dayjs';
import { chineseToday } from '@app/shared/format/dates/timestamp-of';
import { DocRules } from '@app/shared/format/documents/doc-rules';
import { kindOfRailDoc } from '@app/shared/format/documents/rail-documents';
import { isDocFieldVisible } from '@app/shared/format/documents/traveller-documents';
import {
  applyKind as applyTrainKind,
  editedPassenger,
  fillForm,
  hasFixedNumber,
  newPassengerForm as newTrainForm,
} from '@app/train/booking/passenger-editor/train-passenger-form';
import {
  checkedPassenger as checkedTrainPassenger,
  passengerOfEmployee as trainPassengerOf,
} from '@app/train/booking/passengers/train-passengers';

/**
 * Must be defined above the trip's dates, which call it at once.
 */
const inDays = (days: number) => dayjs(chineseToday()).add(days, 'day').format('YYYY-MM-DD');
/**
 * Counts from the end of the trip, not from today. It may refer to `lastDay` before that is
 * declared, because it is first called further down.
 */
const inMonths = (months: number) => dayjs(lastDay).add(months, 'month').format('YYYY-MM-DD');
// The tested trip starts in three weeks and ends a week later.
const [departureDate, lastDay] = [inDays(21), inDays(28)];
/**
 * Returns the birthday of someone who turns `years` old `days` before departure. Negative days
 * move the birthday into the trip: `bornBefore(2, -3)` turns two on the third day after departure.
 */
const bornBefore = (years: number, days = 0) =>
  dayjs(departureDate).subtract(years, 'year').subtract(days, 'day').format('YYYY-MM-DD');

const context = { departureDate, lastDay, priceSources: ['GP'], config: {} };
/**
 * `validDocs` is also the list of document types that the second test tries in the train editor,
 * so a change here changes both tests.
 */
const railTerms = {
  policy: {},
  departureDate,
  validDocs: ['IdCard', 'Passport', 'HKMAPassCard', 'TaiwanCard', 'HKMATWResidenceCard', 'ForeignCard'],
};
const idNumber = '11010519491231002X';
/**
 * The traveller whom both tests start from. The name is complete in Chinese and in English, so a
 * row that needs a missing name has to blank it.
 */
const adult = {
  id: '1',
  surnameCn: '陈',
  givenNameCn: '大文',
  surnameEn: 'CHAN',
  givenNameEn: 'TAIMAN',
  birthday: bornBefore(40),
  gender: 'Male',
  mobile: '13800138000',
  verifyIdentityBankCode: '621661',
};
type Traveller = FrequentTraveller & typeof adult;

/**
 * Sample documents under the names that the table below uses. A name must not contain a space,
 * because a row separates its documents with spaces. The expiry dates are chosen around the trip:
 * 旧护照 ends 25 days from now, between departure on day 21 and the last day, 28. 六个月护照 is valid for
 * exactly six months after the last day.
 */
const papers: Record<string, TravellerDoc> = {
  身份证: { docType: 'IdCard', docNo: idNumber },
  护照: { docType: 'Passport', docNo: 'E1', expiredDate: inMonths(60) },
  护照二: { docType: 'Passport', docNo: 'E2', expiredDate: inMonths(60) },
  旧护照: { docType: 'Passport', docNo: 'E0', expiredDate: inDays(25) },
  六个月护照: { docType: 'Passport', docNo: 'E6', expiredDate: inMonths(6) },
  十年护照: { docType: 'Passport', docNo: 'E10', expiredDate: inMonths(110) },
  外国护照: { docType: 'Passport', docNo: 'F1', expiredDate: inMonths(110), issueCountry: 'GB' },
  本国护照: { docType: 'Passport', docNo: 'E7', expiredDate: inMonths(60), issueCountry: 'CN' },
  无期护照: { docType: 'Passport', docNo: 'EX' },
  无号护照: { docType: 'Passport', expiredDate: inMonths(110) },
  回乡证: { docType: 'HomeReturnCard', docNo: 'H1', expiredDate: inMonths(2) },
  台胞证: { docType: 'TaiwanCard', docNo: 'T1', expiredDate: inMonths(2) },
  港澳通行证: { docType: 'HKMAPassCard', docNo: 'C1', expiredDate: inMonths(1) },
  居住证: { docType: 'HKMATWResidenceCard', docNo: '810000198506150012' },
  户口簿: { docType: 'ResidenceBooklet', docNo: 'B1' },
  出生证明: { docType: 'BirthCertificate', docNo: 'B2' },
};
/**
 * Finds the name of a sample document by number and type together, so a right number under a wrong
 * type isn't recognized. Without a document, the result is 无.
 */
const nameOf = ({ docType, docNo }: { docType?: string; docNo?: string } = {}) =>
  Object.keys(papers).find(name => papers[name].docNo === docNo && papers[name].docType === docType) ?? '无';

/**
 * Each function stands for a kind of booking: a domestic flight, a civil servant's private flight, a train
 * and a flight abroad. It returns the name of the document that the booking selects first. A "?" after the
 * name means that the booking form shows an error for this passenger.
 */
const bookings: Record<string, (traveller: Traveller, allowedAbroad: string[]) => string> = {
  // Ignores the types allowed abroad, as do the next two functions.
  flight(traveller) {
    const passenger = flightPassengerOf(traveller, lastDay);
    const checked = checkedPassenger(passenger, tmcPassengerRequirements, context, false);
    // An error text that is empty adds nothing, since `'' && '?'` is `''`. Any other text adds the
    // question mark.
    return nameOf(checked) + (checked.errorMsg && '?');
  },
  civilServant(traveller) {
    const checked = checkedGpSkPassenger(gpSkPassengerOf(traveller, lastDay), context);
    return nameOf(checked) + (checked.errors && '?');
  },
  // The train code reads the documents from `employeeDocs`, so `docs` is taken out and passed
  // under that name.
  train({ docs, ...colleague }) {
    const { docType, docNo, errorMsg } = trainPassengerOf({ ...colleague, employeeDocs: docs }, railTerms);
    // The type goes through `kindOfRailDoc` before the lookup. For a row to yield 回乡证, that
    // function must return `HomeReturnCard`, a type that `validDocs` doesn't list.
    return nameOf({ docType: kindOfRailDoc(docType), docNo }) + (errorMsg && '?');
  },
  // The only kind of booking that depends on `allowed`. With 护照 and 港澳通行证 stored and
  // `HKMAPassCard` allowed, the other flights start with the passport and this one with the 港澳通行证.
  abroad(traveller, allowed) {
    const requirements = docRequirementsAbroad({ departureDate, lastDay }, allowed);
    const passenger = buildFlightPassenger(false, traveller, departureDate, requirements);
    const { error } = checkFlightPassenger(passenger, departureDate, {}, lastDay);
    // `passenger.doc` may be undefined, if no stored document suits the destination. `nameOf` then
    // falls back to its empty default and gives 无.
    return nameOf(passenger.doc) + (error && '?');
  },
};

/**
 * Five years old on the day of departure, and the infant below is one.
 */
const child = { birthday: bornBefore(5) };
const infant = { birthday: bornBefore(1) };
/**
 * Spread over `adult`, these empty strings replace the names. Leaving the fields out would keep
 * the adult's names.
 */
const noChineseName = { surnameCn: '', givenNameCn: '' };
const noEnglishName = { surnameEn: '', givenNameEn: '' };
// Each row: nationality, traveller data, stored documents, and the document type that the destination abroad
// accepts. Last come the documents that the app should select for a domestic flight, a civil servant's
// private flight, a train and a flight abroad. A "?" means that the booking form shows an error for this
// passenger.
it.each<[string, Partial<FrequentTraveller>, string, string, string[]]>([
  ['CN', {}, '身份证 护照', 'Passport', ['身份证', '护照', '身份证', '护照']],
  ['CN', {}, '护照 身份证', 'Passport', ['护照', '护照', '身份证', '护照']],
  ['CN', {}, '无期护照 身份证', 'Passport', ['身份证', '身份证', '身份证', '无期护照?']],
  ['CN', {}, '旧护照 身份证', 'Passport', ['身份证', '身份证', '身份证', '旧护照?']],
  ['CN', {}, '旧护照 护照 护照二', 'Passport', ['护照', '护照', '无?', '护照']],
  ['CN', {}, '护照 十年护照 六个月护照', 'Passport', ['十年护照', '十年护照', '无?', '十年护照']],
  ['CN', {}, '护照 身份证 十年护照', 'Passport', ['十年护照', '十年护照', '身份证', '十年护照']],
  ['CN', {}, '无号护照 护照', 'Passport', ['护照', '护照', '无?', '护照']],
  ['CN', {}, '外国护照 本国护照', 'Passport', ['本国护照', '本国护照', '无?', '本国护照']],
  ['CN', {}, '本国护照 十年护照', 'Passport', ['十年护照', '十年护照', '无?', '十年护照']],
  ['HK', {}, '外国护照 本国护照', 'Passport', ['本国护照?', '本国护照?', '无?', '本国护照']],
  ['GB', noChineseName, '本国护照 外国护照', 'Passport', ['外国护照', '外国护照', '外国护照', '外国护照']],
  ['CN', noEnglishName, '护照 身份证', 'Passport', ['身份证', '身份证', '身份证', '护照?']],
  ['CN', noEnglishName, '护照', 'Passport', ['护照?', '护照?', '无?', '护照?']],
  ['CN', noChineseName, '身份证 护照', 'Passport', ['护照', '护照', '护照?', '护照']],
  ['CN', {}, '六个月护照', 'Passport', ['六个月护照', '六个月护照', '无?', '六个月护照']],
  ['CN', {}, '护照 身份证 港澳通行证', 'HKMAPassCard', ['护照', '护照', '身份证', '港澳通行证']],
  ['CN', {}, '护照 港澳通行证', 'HKMAPassCard', ['护照', '护照', '无?', '港澳通行证']],
  ['CN', {}, '护照 身份证', 'HKMAPassCard', ['护照', '护照', '身份证', '无?']],
  ['CN', child, '户口簿', 'Passport', ['户口簿', '无?', '无?', '无?']],
  ['CN', infant, '出生证明', 'Passport', ['出生证明', '无?', '无?', '无?']],
  ['CN', {}, '户口簿', 'Passport', ['户口簿?', '无?', '无?', '无?']],
  ['HK', {}, '护照 回乡证', 'Passport', ['回乡证', '回乡证', '回乡证', '护照']],
  ['HK', {}, '护照 回乡证', 'HomeReturnCard', ['回乡证', '回乡证', '回乡证', '回乡证']],
  ['HK', noChineseName, '护照 回乡证', 'Passport', ['回乡证', '回乡证', '回乡证', '护照']],
  ['CN', {}, '护照 回乡证', 'Passport', ['回乡证', '回乡证', '回乡证', '护照']],
  ['HK', {}, '护照 居住证', 'Passport', ['居住证', '护照?', '居住证', '护照']],
  ['HK', {}, '护照', 'Passport', ['护照?', '护照?', '无?', '护照']],
  ['TW', {}, '护照 台胞证', 'TaiwanCard', ['台胞证', '台胞证', '台胞证', '台胞证']],
  ['GB', noChineseName, '护照二 护照', 'Passport', ['护照二', '护照二', '护照二', '护照二']],
])(
  'a traveller from %s, %o, with %s, whose destination abroad accepts a %s, starts with %j',
  (nationality, more, held, allowed, expected) => {
    // The order of the names is the order of the stored documents, and it matters: 身份证 before 护照
    // starts a domestic flight with the first, and the reverse order with the second.
    const docs = held.split(' ').map(name => papers[name]);
    const traveller: Traveller = { ...adult, ...(more as object), nationality, docs };
    // `Object.values` keeps the order in which `bookings` declares its functions. The four
    // expected names in each row depend on it.
    expect(Object.values(bookings).map(startWith => startWith(traveller, [allowed]))).toEqual(expected);
  },
);

/**
 * Types whose number isn't free text get one fixed number. Both the stored document and the typed
 * entry use it, so these types have no second document to pick.
 */
const numbers: Record<string, string> = {
  IdCard: idNumber,
  HKMATWResidenceCard: '810000198506150012',
  ForeignCard: 'USA123456789012',
};
/**
 * The editor test expects the accepted types in exactly this order.
 */
const kindsAtHome = [
  ...['IdCard', 'Passport', 'HomeReturnCard', 'TaiwanCard', 'HKMATWResidenceCard', 'ForeignCard'],
  ...['ResidenceBooklet', 'BirthCertificate', 'MiliCard', 'Other'],
];
/**
 * Expiry dates around the limits: none, yesterday, the day before departure, during the trip, the
 * last day, and five and six months after it.
 */
const ends = ['', inDays(-1), inDays(20), inDays(25), lastDay, inMonths(5), inMonths(6)];
/**
 * Birthdays of an adult and of four children. During the trip, two of the children reach an age limit for
 * children's documents.
 */
const birthdays = [adult.birthday, bornBefore(16, -3), bornBefore(5), bornBefore(2, -3), bornBefore(1)];
/**
 * Only these types are tried with all five birthdays. The others use the adult's, which keeps the
 * number of combinations down.
 */
const ofChildren = ['ResidenceBooklet', 'BirthCertificate'];

/**
 * Yields combinations of document data that a traveller may type into a passenger editor. `kinds`: the
 * document types that the editor offers.
 */
function* entriesOf(kinds: readonly string[]) {
  // A passport gives 2 × 7 × 2 × 3 = 84 typed entries, from nationality, expiry date, known
  // nationality and stored document. Another 8 are picked documents, so it has 92 in total. A
  // children's document has five times as many, and a type with a fixed number has only the 84.
  for (const docType of kinds)
    for (const birthday of ofChildren.includes(docType) ? birthdays : [adult.birthday])
      for (const nationality of ['CN', 'HK'])
        for (const expiredDate of ends)
          for (const known of ['CN', 'HK'])
            for (const before of [undefined, inDays(-1), inMonths(60)]) {
              // Typed and stored numbers differ where the type allows it. If the order contained
              // the stored number instead of the typed one, the test would notice.
              const docNo = numbers[docType] ?? 'E12345678';
              // `before` is the expiry date of the stored document: expired yesterday or valid for
              // years. If it is undefined, the traveller has no document at all.
              const stored = { docType, docNo: numbers[docType] ?? 'E0000000', expiredDate: before };
              // `known` is the nationality in the traveller's record, while `nationality` is what
              // the user types. The two may disagree.
              const person: Traveller = { ...adult, nationality: known, docs: before ? [stored] : [] };
              yield { docType, docNo, birthday, nationality, expiredDate, person, isPicked: false };
              // A second document needs a first one and a number of its own. It is yielded for one
              // expiry date only, as it always expires on the last day and would otherwise repeat.
              if (!before || docType in numbers || expiredDate !== lastDay) continue;
              // The user picks the second stored document, which the app wouldn't select by itself.
              const second = { docType, docNo: 'E1111111', expiredDate: lastDay };
              const holder = { ...person, docs: [stored, second] };
              yield { ...second, birthday, nationality, expiredDate, person: holder, isPicked: true };
            }
}
/**
 * Takes the type of the yielded objects from the generator, so the entry's fields are declared
 * only once.
 */
type Entry = ReturnType<typeof entriesOf> extends Generator<infer One> ? One : never;

/**
 * Returns the document form of a domestic flight, filled in with `entry`. Fields that the form hides stay as
 * they are, because the user can't type into them.
 */
function filledForm({ person, docType, docNo, expiredDate, isPicked, ...entry }: Entry, canCorrect: boolean) {
  // The steps follow the user's: the editor opens with the passenger's document, the type is
  // changed, the form adapts to it, and then the other fields are typed.
  const form = newDocumentForm();
  form.setValidators(DocRules.docFormValidator('docType', 'nationality', 'birthday', lastDay));
  // `canCorrect` is the one rule that differs between the two callers: false for the ordinary
  // flight and true for the civil servant's.
  const rules = { docs: person.docs ?? [], canCorrect, lastDay };
  fillDocument(form, flightPassengerOf(person, lastDay), rules);
  form.patchValue({ docType });
  applyFlightKind(form, rules);
  // `patchValue` also writes to disabled controls, so the test itself has to respect a locked
  // number. A picked document brings its own number and replaces even a locked one.
  if (form.controls.docNo.enabled || isPicked) form.patchValue({ docNo });
  // Only birthday and nationality are left in `entry` here. The expiry date is added under the
  // name that its control has in the form.
  const typed = Object.entries({ ...entry, docExpiredDate: expiredDate });
  form.patchValue(Object.fromEntries(typed.filter(([name]) => isDocFieldVisible(docType, name))));
  return form;
}

/**
 * Types `entry` into the passenger editor of a product. Returns the error text on the passenger card, the
 * document number that the editor then shows (`inEditor`) and the one in the order request (`ordered`). The
 * editor may show another number than `entry` has, because some stored numbers can't be changed. Returns
 * undefined if the editor rejects the entry.
 */
type Edit = (entry: Entry) => { text: string; inEditor?: string; ordered?: string } | undefined;
/**
 * Each `edit` has the same course: build the passenger, fill in the form, stop if it is invalid,
 * turn the form back into a passenger and check that one as the passenger card does.
 */
const editors: [name: string, kinds: readonly string[], edit: Edit][] = [
  [
    'a flight',
    kindsAtHome,
    entry => {
      const form = filledForm(entry, false);
      if (form.invalid) return undefined;
      const passenger = flightPassengerOf(entry.person, lastDay);
      // The document's fields are spread last, so they replace those of the document that was
      // selected first.
      const edited = { ...passenger, ...documentOf(form, passenger) };
      const { errorMsg, docNo } = checkedPassenger(edited, tmcPassengerRequirements, context, false);
      // `getRawValue` includes disabled controls. With `value`, a locked number would be missing
      // here and seem to differ from the ordered one.
      return { text: errorMsg ?? '', inEditor: form.getRawValue().docNo, ordered: docNo };
    },
  ],
  [
    "a civil servant's private flight",
    ['IdCard', 'Passport'],
    entry => {
      const form = filledForm(entry, true);
      if (form.invalid) return undefined;
      const { person } = entry;
      const document = documentOf(form, person);
      // Unlike the other editors, this one changes the traveller's record, and the passenger is
      // then built anew from it. So this also tests that the new passenger starts with the edited
      // document rather than an older stored one.
      const stored = travellerWith(person, person, document, person.verifyIdentityBankCode, lastDay);
      const passenger = gpSkPassengerOf({ ...stored, verifyResult: document }, lastDay);
      const { errors = '', docNo } = checkedGpSkPassenger(passenger, context);
      return { text: errors, inEditor: document.docNo, ordered: docNo };
    },
  ],
  [
    'a train',
    railTerms.validDocs,
    ({ person, nationality: country, docType, docNo, expiredDate, isPicked }) => {
      const passenger = trainPassengerOf({ ...person, employeeDocs: person.docs }, railTerms);
      const form = newTrainForm();
      fillForm(form, passenger, departureDate);
      form.patchValue({ docType });
      applyTrainKind(form, passenger, departureDate);
      // Has to respect fixed numbers itself, as `filledForm` does for flights. The number shown is
      // therefore read from the form afterwards, not from the entry.
      if (isPicked || !hasFixedNumber(passenger, docType, departureDate)) form.patchValue({ docNo });
      // For an `IdCard`, country and expiry date stay as `fillForm` and `applyTrainKind` left
      // them.
      if (docType !== 'IdCard') form.patchValue({ country, expiredDate });
      if (form.invalid) return undefined;
      const edited = checkedTrainPassenger(editedPassenger(form, passenger, departureDate), railTerms);
      return { text: edited.errorMsg ?? '', inEditor: form.getRawValue().docNo, ordered: edited.docNo };
    },
  ],
  [
    'a flight abroad',
    ['Passport', 'HKMAPassCard', 'TaiwanPassCard', 'HomeReturnCard', 'TaiwanCard'],
    ({ person, nationality: countryCode, docType, docNo, expiredDate: docExpiredDate }) => {
      const passenger = buildFlightPassenger(false, person, departureDate);
      const form = newFormAbroad();
      // The passenger's own values come first and the typed ones replace them. No number is locked
      // here, so the editor shows the entry's `docNo` as it is.
      form.patchValue({ ...fieldsOf(passenger), countryCode, docType, docNo, docExpiredDate });
      const problems = problemsOf(form.getRawValue(), { needsDepartment: false, departureDate, lastDay });
      // `problemsOf` returns an object with a key for each problem, so an object without keys
      // means that the editor accepts the entry.
      if (Object.keys(problems).length) return undefined;
      const edited = passengerAbroad(form.getRawValue(), departureDate, passenger);
      const { error } = checkFlightPassenger(edited, departureDate, {}, lastDay);
      return { text: error, inEditor: docNo, ordered: edited.doc?.docNo };
    },
  ],
];

it.each(editors)(
  'the passenger card accepts each document that the editor of %s accepts',
  (_name, kinds, edit) => {
    const lost: string[] = [];
    const taken = new Set<string>();
    for (const entry of entriesOf(kinds)) {
      const answer = edit(entry);
      // A rejected entry is no failure: the user sees the problem in the editor and can't continue
      // with it.
      if (!answer) continue;
      taken.add(entry.docType);
      const { text, inEditor, ordered } = answer;
      // An entry is lost in two ways: the card shows an error that the editor didn't, or the order
      // contains another number than the editor showed.
      if (text || inEditor !== ordered) lost.push(`${text} ${inEditor} ${ordered} ${JSON.stringify(entry)}`);
    }
    // Three examples are enough to find the cause, where a full list could run to hundreds of
    // entries.
    expect(lost.slice(0, 3)).toEqual([]);
    // Guards against an editor that passes by rejecting everything: each type needs at least one
    // accepted entry. A set keeps the order of insertion and `entriesOf` goes through the types in
    // turn, so the order matches `kinds`.
    expect([...taken]).toEqual(kinds);
  },
);
