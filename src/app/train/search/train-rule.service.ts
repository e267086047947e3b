import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { DefaultTrainRule } from '@app/core/constants';
import { getLogger } from '@app/core/logging/logger';
import { untilNextUser, userState } from '@app/core/session/user-state';
import { removeEmptyFields } from '@app/shared/format/empty-fields';
import type { TrainRuleInfo } from '../search-records';
import { TrainRuleHttpService } from '../train-rule-http.service';

/** When trains can be booked, returned and changed. */
@Injectable({ providedIn: 'root' })
export class TrainRuleService {
  private readonly http = inject(TrainRuleHttpService);
  private readonly logger = getLogger('TrainRuleService');
  private readonly rules = userState<TrainRuleInfo>(DefaultTrainRule);
  private readonly untilNextUser = untilNextUser();

  /** Begins with the latest rules, at first the usual ones. */
  getTrainRuleInfo(): Observable<TrainRuleInfo> {
    return this.rules.asObservable();
  }

  /** Asks for them anew; a group that the answer leaves out stays as it was. */
  getRule(): void {
    this.http
      .get()
      .pipe(this.untilNextUser())
      .subscribe({
        next: answer => {
          this.logger.debug('getRule', answer);
          this.rules.next({ ...this.rules.value, ...removeEmptyFields(answer ?? {}) });
        },
        error: error => this.logger.warn('getRule', error),
      });
  }
}
