/*
 * Checks how answers of the gateway are merged into the default rules. Each test passes its
 * answers to `rulesAfter`, which loads them one after another and returns the rules that result. A
 * value that counts as not set must leave the previous one in place.
 */
import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom, of, throwError } from 'rxjs';
import { DefaultTrainRule } from '@app/core/constants';
import { TrainRuleHttpService } from '../train-rule-http.service';
import { TrainRuleService } from './train-rule.service';

/**
 * Confirms that the defaults are emitted before anything is loaded. Each `getRule` takes one
 * answer from the array, which ends the loop, and the answers arrive synchronously, so the last
 * read sees them all.
 */
const rulesAfter = async (...answers: Observable<object | null>[]) => {
  TestBed.configureTestingModule({
    providers: [{ provide: TrainRuleHttpService, useValue: { get: () => answers.shift() } }],
  });
  const rules = TestBed.inject(TrainRuleService);
  expect(await firstValueFrom(rules.getTrainRuleInfo())).toEqual(DefaultTrainRule);
  while (answers.length) rules.getRule();
  return firstValueFrom(rules.getTrainRuleInfo());
};

// The limit of 15 days comes from the first answer and must survive the three that follow,
// including the null and the error.
it('rules that a response does not set keep their values, as they do after a failure', async () => {
  const searchRule = { searchDayLimit: 15, canSearchNotForSale: true };
  const rules = await rulesAfter(
    of({ searchRule, occupySeatRule: null, bookingRule: {} }),
    of({
      bookingRule: { deadline: 0, startTime: '', endTime: '' },
      refundRule: { deadline: 0, startTime: '00:00:00', endTime: '00:00:00' },
      // The deadline 0 replaces the default: tickets can be changed until the departure. The empty
      // `startTime` doesn't replace the default.
      endorseRule: { endorseDeadline: 0, startTime: '', endTime: '22:00:00' },
    }),
    of(null),
    throwError(() => new Error()),
  );
  expect(rules).toEqual({
    ...DefaultTrainRule,
    searchRule,
    endorseRule: { ...DefaultTrainRule.endorseRule, endorseDeadline: 0, endTime: '22:00:00' },
  });
});

// Midnight at both ends, or beside an empty time, means that no hours are set, so 06:00 to 23:00
// stays. Beside a real time such as 07:00, midnight is kept. A limit or current waiting time of 0
// gives way to the default of 30.
it.each([
  [
    'bookingRule',
    { deadline: 20, startTime: '00:00:00', endTime: '00:00:00' },
    { deadline: 20, startTime: '06:00:00', endTime: '23:00:00' },
  ],
  [
    'bookingRule',
    { startTime: '07:00:00', endTime: '00:00:00' },
    { deadline: 30, startTime: '07:00:00', endTime: '00:00:00' },
  ],
  [
    'bookingRule',
    { startTime: '00:00:00', endTime: '23:30:00' },
    { deadline: 30, startTime: '00:00:00', endTime: '23:30:00' },
  ],
  [
    'bookingRule',
    { deadline: 20, startTime: '', endTime: '00:00:00' },
    { deadline: 20, startTime: '06:00:00', endTime: '23:00:00' },
  ],
  [
    'searchRule',
    { searchDayLimit: 0, canSearchNotForSale: true },
    { searchDayLimit: 30, canSearchNotForSale: true },
  ],
  [
    'occupySeatRule',
    { defaultOccupyingWaitTime: 60, currentOccupyingWaitTime: 0 },
    { defaultOccupyingWaitTime: 60, currentOccupyingWaitTime: 30 },
  ],
])('in %s, each value that is not set gets its default: %j', async (name, sent, group) => {
  expect(await rulesAfter(of({ [name]: sent }))).toEqual({ ...DefaultTrainRule, [name]: group });
});
