/*
 * Tests which of a traveller's documents is chosen for a domestic flight, and what is wrong with
 * it. Each case combines a holder with some of the sample papers and runs them through the real
 * requirements for these flights.
 */
import { domesticFlightDocRequirements } from './domestic-flight-doc-requirements';
import { type DocHolder, docFaultOf, travelDocument } from './travel-document';

const lastDay = '2027-01-12';
/**
 * The expiry dates lie around `lastDay`: one passport ends the day before and is expired, the
 * other ends on that day and is still valid.
 */
const papers = {
  card: { docType: 'IdCard', docNo: '1' },
  passport: { docType: 'Passport', docNo: '2', expiredDate: '2031-05-06' },
  endsOnTheWay: { docType: 'Passport', docNo: '3', expiredDate: '2027-01-11' },
  endsOnReturn: { docType: 'Passport', docNo: '4', expiredDate: lastDay },
  permit: { docType: 'HomeReturnCard', docNo: '5', expiredDate: '2031-05-06' },
  oldPermit: { docType: 'TaiwanCard', docNo: '6', expiredDate: '2020-01-01' },
  residence: { docType: 'HKMATWResidenceCard', docNo: '7' },
  booklet: { docType: 'ResidenceBooklet', docNo: '8' },
};
type Paper = keyof typeof papers;
const mainlander: DocHolder = { nationality: 'CN', birthday: '1985-06-15' };
const hongkonger: DocHolder = { ...mainlander, nationality: 'HK' };
const child: DocHolder = { nationality: 'CN', birthday: '2020-06-15' };

// An expired document wins over a kind that is refused, as with the adult's booklet. The residence
// permit is accepted for Hong Kong because forms don't show the nationality for it, so it is
// ignored.
it.each<[string, DocHolder, Paper[], Paper, string]>([
  ['a mainlander', mainlander, ['passport', 'card'], 'passport', ''],
  ['a mainlander', mainlander, ['endsOnTheWay', 'card'], 'card', ''],
  ['a mainlander', mainlander, ['endsOnTheWay', 'endsOnReturn'], 'endsOnReturn', ''],
  ['a mainlander', mainlander, ['booklet', 'endsOnTheWay'], 'endsOnTheWay', 'expired'],
  ['a Hong Kong resident', hongkonger, ['passport', 'permit'], 'permit', ''],
  ['a Hong Kong resident', hongkonger, ['passport', 'residence'], 'residence', ''],
  ['a Hong Kong resident', hongkonger, ['passport', 'oldPermit'], 'oldPermit', 'expired'],
  ['a Hong Kong resident', hongkonger, ['passport'], 'passport', 'notAccepted'],
  ['a child', child, ['booklet'], 'booklet', ''],
])(
  '%s (%o) with %j uses the %s on a domestic flight, and its fault is "%s"',
  (_, holder, held, chosen, fault) => {
    const requirements = domesticFlightDocRequirements(lastDay);
    const docs = held.map(name => papers[name]);
    // `toBe` requires the same object from the list, not a copy.
    expect(travelDocument(docs, holder, requirements)).toBe(papers[chosen]);
    expect(docFaultOf(papers[chosen], holder, requirements)).toBe(fault);
  },
);
