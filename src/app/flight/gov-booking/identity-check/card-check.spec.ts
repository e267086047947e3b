/*
 * Tests which results of the window make checkCard return the answers and which make it return
 * undefined.
 */
import type { PopWindowService } from '@app/core/feedback/pop-window.service';
import { checkCard } from './card-check';

it.each([
  ['a passenger whose card was confirmed is saved', [{ verifyStatus: 'Success' }], true],
  ['a passenger without a result is saved', [null], true],
  ['a passenger whose card was refused is not saved', [{ verifyStatus: 'Failure' }], false],
  ['a passenger is not saved if the user closed the check', undefined, false],
])('%s', async (_name, data, isAccepted) => {
  // Resolves at once with the data of the row, so no real window opens; undefined data represents
  // a window closed without answers.
  const windows = { show: async () => ({ data }) } as unknown as PopWindowService;
  expect(await checkCard(windows, { passengerName: '顾伯安' })).toEqual(isAccepted ? data : undefined);
});
