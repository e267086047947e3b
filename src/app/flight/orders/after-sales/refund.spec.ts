import type { RefundMode } from '@app/core/constants';
import type { FlightOperationParams } from '../../shared/order-records';
import { returnFee, returnRequest } from './refund';

const params = (payMode: string, reason = '行程取消') =>
  ({ order: { id: '7', payMode }, reason, ticketIds: 'a,b' }) as FlightOperationParams;
const back: RefundMode = 'RefundByBackTrack';
const deposit: RefundMode = 'RefundToPreDepositAccount';
const common = { orderId: '7', ticketIds: 'a,b' };

// Strict: a key without a value would be another request.
it.each([
  ['on credit', params('CorpCredit'), undefined, { ...common, returnReason: '行程取消' }],
  ['without a reason', params('CorpCredit', ''), undefined, common],
  [
    'the way it was paid, wherever that is listed',
    params('Personally', ''),
    [deposit, back],
    { ...common, refundMode: back, withdrawFromPreDepositAccount: false },
  ],
  [
    'to the only account on offer',
    params('Personally', ''),
    [deposit],
    { ...common, refundMode: deposit, withdrawFromPreDepositAccount: false },
  ],
  ['with no way on offer', params('Personally', ''), [], { ...common, withdrawFromPreDepositAccount: false }],
])('refunds %s', (_case, selection, refundableModes, request) => {
  expect(returnRequest(selection, refundableModes && { refundableModes })).toStrictEqual(request);
});

it('adds up the fees of the tickets that go back, if all name one', () => {
  const ticket = (returnTicketFee?: number, canBeReturned = true) => ({
    feeInfo: { returnTicketFee },
    ticketOperation: { canBeReturned },
  });
  const passengers = [
    { flightOrderTicketBos: [ticket(0.1), ticket(50), ticket(7)] },
    { flightOrderTicketBos: [ticket(0.2), ticket(), ticket(80, false)] },
  ] as FlightOperationParams['passengers'];
  expect(returnFee({ passengers, routeIndexs: [0] })).toBe(0.3);
  expect(returnFee({ passengers, routeIndexs: [0, 1] })).toBeUndefined();
  expect(returnFee({ passengers, routeIndexs: [0, 2] })).toBe(7.3);
});
