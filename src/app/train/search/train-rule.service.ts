import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { DefaultTrainRule } from '@app/core/constants';
import { getLogger } from '@app/core/logging/logger';
import { takeUntilUserChange, userState } from '@app/core/session/user-state';
import { removeEmptyFields } from '@app/shared/format/empty-fields';
import type { TrainRuleInfo } from '../search-records';
import { TrainRuleHttpService } from '../train-rule-http.service';

const noTime = '00:00:00';

/**
 * True if the response contains values for a group of rules, such as `refundRule`. If the gateway has none,
 * it leaves out the fields or sends only 0, "" and "00:00:00".
 */
const isSetUp = (group: object): boolean => Object.values(group).some(value => !!value && value !== noTime);

/** If one of these values is 0, it isn't set: no train could be booked. */
const positiveValues = ['searchDayLimit', 'currentOccupyingWaitTime'];

/**
 * Returns the values of a group that are set. A deadline can be 0: tickets can then be changed until the
 * departure. "00:00:00" is midnight if the other time of the opening hours is set.
 */
function setValuesOf(group: object): object {
  const { startTime, endTime } = group as { startTime?: string; endTime?: string };
  const hasHours = isSetUp({ startTime, endTime });
  return Object.fromEntries(
    Object.entries(removeEmptyFields(group)).filter(([name, value]: [string, unknown]) =>
      value === noTime ? hasHours : value !== 0 || !positiveValues.includes(name),
    ),
  );
}

/** Returns `rules` with the values from a response. Where the response has no value, the old one stays. */
const updatedRules = (rules: TrainRuleInfo, answer: Partial<TrainRuleInfo> | null): TrainRuleInfo =>
  Object.fromEntries(
    Object.entries(rules).map(([name, rule]) => {
      const group = answer?.[name as keyof TrainRuleInfo];
      return [name, group && isSetUp(group) ? { ...rule, ...setValuesOf(group) } : rule];
    }),
  ) as TrainRuleInfo;

/** The rules that say when trains can be booked, refunded and changed. */
@Injectable({ providedIn: 'root' })
export class TrainRuleService {
  private readonly http = inject(TrainRuleHttpService);
  private readonly logger = getLogger('TrainRuleService');
  private readonly rules = userState<TrainRuleInfo>(DefaultTrainRule);
  private readonly takeUntilUserChange = takeUntilUserChange();

  /**
   * Emits the rules that say when trains can be booked, refunded and changed. Emits default rules until the
   * gateway has sent its own.
   */
  getTrainRuleInfo(): Observable<TrainRuleInfo> {
    return this.rules.asObservable();
  }

  /** Loads the rules that `getTrainRuleInfo` emits, such as those for refunds. */
  getRule(): void {
    this.http
      .get()
      .pipe(this.takeUntilUserChange())
      .subscribe({
        next: answer => {
          this.logger.debug('getRule', answer);
          this.rules.next(updatedRules(this.rules.value, answer));
        },
        error: error => this.logger.warn('getRule', error),
      });
  }
}
