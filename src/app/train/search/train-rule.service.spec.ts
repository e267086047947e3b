import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom, of, throwError } from 'rxjs';
import { DefaultTrainRule } from '@app/core/constants';
import { TrainRuleHttpService } from '../train-rule-http.service';
import { TrainRuleService } from './train-rule.service';

it('keeps every group that an answer leaves out, and all after a failure', async () => {
  const searchRule = { searchDayLimit: 15, canSearchNotForSale: true };
  const answers: Observable<object>[] = [
    of({ searchRule, occupySeatRule: null }),
    throwError(() => new Error()),
  ];
  TestBed.configureTestingModule({
    providers: [{ provide: TrainRuleHttpService, useValue: { get: () => answers.shift() } }],
  });
  const rules = TestBed.inject(TrainRuleService);
  expect(await firstValueFrom(rules.getTrainRuleInfo())).toEqual(DefaultTrainRule);
  rules.getRule();
  rules.getRule();
  expect(await firstValueFrom(rules.getTrainRuleInfo())).toEqual({ ...DefaultTrainRule, searchRule });
});
