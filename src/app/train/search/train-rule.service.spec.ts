import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom, of, throwError } from 'rxjs';
import { DefaultTrainRule } from '@app/core/constants';
import { TrainRuleHttpService } from '../train-rule-http.service';
import { TrainRuleService } from './train-rule.service';

it('rules that a response does not set keep their values, as they do after a failure', async () => {
  const searchRule = { searchDayLimit: 15, canSearchNotForSale: true };
  const answers: Observable<object | null>[] = [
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
  ];
  TestBed.configureTestingModule({
    providers: [{ provide: TrainRuleHttpService, useValue: { get: () => answers.shift() } }],
  });
  const rules = TestBed.inject(TrainRuleService);
  expect(await firstValueFrom(rules.getTrainRuleInfo())).toEqual(DefaultTrainRule);
  while (answers.length) rules.getRule();
  expect(await firstValueFrom(rules.getTrainRuleInfo())).toEqual({
    ...DefaultTrainRule,
    searchRule,
    endorseRule: { ...DefaultTrainRule.endorseRule, endorseDeadline: 0, endTime: '22:00:00' },
  });
});
