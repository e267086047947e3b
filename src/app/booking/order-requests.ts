import { Injectable } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { mayHaveHappened } from '@app/core/http/app-error';
import { getLogger } from '@app/core/logging/logger';
import { forgetWithUser } from '@app/core/session/user-state';

/**
 * - "unsure": no answer came, so it may have been taken. Only the order can tell.
 * - "running": an earlier request for this order hasn't ended; nothing was sent.
 * - "overtaken": the order doesn't allow it any more, or couldn't be asked; nothing was sent.
 */
export type RequestEnding<Answer> =
  { how: 'answered'; answer: Answer } | { how: 'unsure' | 'running' | 'overtaken' };

/**
 * Sends what the user wants done with an order (a refund, a change) once. It remembers, also when the page has gone,
 * for which orders a request is under way, and for which an earlier one has left the records on other pages outdated.
 */
@Injectable({ providedIn: 'root' })
export class OrderRequests {
  private readonly logger = getLogger('OrderRequests');
  private requests = new Map<string, 'running' | 'ended'>();

  constructor() {
    forgetWithUser(() => (this.requests = new Map()));
  }

  /**
   * Fails only where nothing can have happened, as with a refusal. `isStillPossible` loads the order anew; it is asked
   * when something was sent for this order before.
   */
  async send<Answer>(
    orderId: string,
    request: () => Observable<Answer>,
    isStillPossible: () => Observable<boolean>,
  ): Promise<RequestEnding<Answer>> {
    const { requests } = this;
    const earlier = requests.get(orderId);
    if (earlier === 'running') return { how: 'running' };
    requests.set(orderId, 'running');
    // A refusal changes nothing: what the pages show stays true.
    let after = earlier;
    try {
      if (earlier && !(await this.passes(isStillPossible))) return { how: 'overtaken' };
      const answer = await firstValueFrom(request(), { defaultValue: undefined as Answer });
      after = 'ended';
      return { how: 'answered', answer };
    } catch (error) {
      if (!mayHaveHappened(error)) throw error;
      this.logger.warn('send', error);
      after = 'ended';
      return { how: 'unsure' };
    } finally {
      if (after) requests.set(orderId, after);
      else requests.delete(orderId);
    }
  }

  private async passes(isStillPossible: () => Observable<boolean>): Promise<boolean> {
    try {
      return await firstValueFrom(isStillPossible(), { defaultValue: false });
    } catch (error) {
      this.logger.warn('isStillPossible', error);
      return false;
    }
  }
}
