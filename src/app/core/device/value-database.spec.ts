/*
 * Replays, with hand-made request and transaction objects, a read whose "complete" event comes
 * before its result.
 */
import { answerOf } from './value-database';

it('a read returns its value in browsers that complete the transaction before the result arrives', async () => {
  const found: string[] = [];
  const request = {
    get result() {
      if (!found.length) throw new DOMException('The request has not finished.', 'InvalidStateError');
      return found[0];
    },
  } as unknown as IDBRequest<string>;
  const transaction = { mode: 'readonly' } as IDBTransaction;
  const answer = answerOf(request, transaction);
  // If `answerOf` resolved reads on this event, `result` would throw, as `found` is still empty.
  transaction.oncomplete?.(new Event('complete'));
  found.push('cities');
  request.onsuccess?.(new Event('success'));
  expect(await answer).toBe('cities');
});
