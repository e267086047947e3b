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
  const ticket = (ticketId: string, returnTicketFee?: number) => ({ feeInfo: { ticketId, returnTicketFee } });
  const passengers = [
    { flightOrderTicketBos: [ticket('a', 0.1), ticket('b', 50)] },
    { flightOrderTicketBos: [ticket('c', 0.2), ticket('d')] },
  ] as FlightOperationParams['passengers'];
  expect(returnFee({ passengers }, 'a,c')).toBe(0.3);
  expect(returnFee({ passengers }, 'a,d')).toBeUndefined();
});
