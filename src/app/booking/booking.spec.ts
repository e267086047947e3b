/*
 * Exercises confirmAll and InsuranceChoice without Angular's TestBed. The first test feeds a chain
 * of scripted checks and counts how many are subscribed; the others set offers by hand and read
 * the signals computed from them.
 */
import { EMPTY, Observable, defer, of } from 'rxjs';
import { confirmAll } from './confirm-all';
import { InsuranceChoice } from './insurance-choice';

it.each([
  ['yes yes', true, 2],
  ['yes no yes', false, 2],
  ['silence yes', false, 1],
  ['', true, 0],
])('checks that answer "%s" give %s after %i of them', (answers, passed, expectedCount) => {
  // Counted inside defer, so a check counts only once it is subscribed: in "yes no yes" the third
  // never is, which gives 2. EMPTY, for "silence", ends without an answer and counts as a refusal.
  let count = 0;
  const check = (answer: string) => (): Observable<boolean> =>
    defer(() => {
      count++;
      return answer === 'silence' ? EMPTY : of(answer === 'yes', true);
    });
  const results: boolean[] = [];
  // Splitting '' gives one empty string; without the filter the last row would run one failing
  // check instead of none.
  confirmAll(...answers.split(' ').filter(Boolean).map(check)).subscribe(result => results.push(result));
  expect(results).toEqual([passed]);
  expect(count).toBe(expectedCount);
});

it('an insurance without a price is free', () => {
  const choice = new InsuranceChoice<{ code: string; price: string }>();
  choice.setOffer({ defaultInsuranceCode: 'FREE', insurances: [{ code: 'FREE' } as never] });
  expect(choice.requestLines()[0].unitPrice).toBe(0);
});

it('the default insurance is chosen at first, and chosen insurances keep the order of the offer', () => {
  const choice = new InsuranceChoice<{ code: string; price: string }>();
  const [accident, delay] = [
    { code: 'ACCIDENT', price: '20.1' },
    { code: 'DELAY', price: '30.2' },
  ];
  // No offered product has the code GONE, so filtering the offer by the chosen codes leaves
  // nothing.
  choice.setOffer({ defaultInsuranceCode: 'GONE', insurances: [accident, delay] });
  expect(choice.chosen()).toEqual([]);
  choice.setOffer({ defaultInsuranceCode: 'DELAY', insurances: [accident, delay] });
  expect(choice.requestLines()).toEqual([
    { insuranceCount: 1, insuranceProductCode: 'DELAY', unitPrice: 30.2 },
  ]);
  choice.choose([delay, accident]);
  expect(choice.chosen()).toEqual([accident, delay]);
  expect(choice.price()).toBe(50.3);
  choice.setOffer(null);
  expect(choice.price()).toBe(0);
});
