/*
 * Checks which orders `withKnownPayment` marks as unpaid and which keep the payment status that
 * the gateway sent. Each case combines an order status, a payment status and the gateway's
 * permission to pay.
 */
import type { TrainOrder } from '../order-records';
import { withKnownPayment } from './known-payment';

/**
 * One passenger is enough, because a single payable ticket makes the whole order payable.
 */
const seats = (canBePaid: boolean) => [{ passengerName: '甲', operation: { canBePaid } }];

// Without a status that is known for trains, only "Paid" is believed: "Billed" and "PreBilled"
// become "UnPaid". "Paid" also outweighs the status "Occupied", as long as the gateway doesn't
// allow a payment.
it.each<[string, TrainOrder['status'], string, boolean, string]>([
  ['that can be paid', 'Occupied', 'Billed', true, 'UnPaid'],
  ['that is new', 'Submitted', 'Billed', false, 'UnPaid'],
  ['whose seats are not reserved yet', 'Occupying', 'Billed', false, 'UnPaid'],
  [
    'whose payment deadline has passed, or that waits for an authorisation',
    'Occupied',
    'Billed',
    false,
    'UnPaid',
  ],
  ['that was paid a moment ago', 'Occupied', 'Paid', false, 'Paid'],
  ['that got no seats', 'OccupyFailed', 'Billed', false, 'UnPaid'],
  ['that was cancelled', 'Cancelled', 'Billed', false, 'UnPaid'],
  ['that is being cancelled', 'CancelApply', 'Billed', false, 'UnPaid'],
  ['that was paid on credit', 'WaitTicket', 'PreBilled', false, 'PreBilled'],
  ['that has its tickets', 'TicketSuccess', 'Billed', false, 'Billed'],
  ['whose tickets are being refunded', 'ReturnApply', 'Paid', false, 'Paid'],
  ['that is partly refunded', 'PartialReturned', 'Billed', false, 'Billed'],
  ['with an unknown status', undefined, 'Paid', false, 'Paid'],
  ['with an unknown status', undefined, 'Billed', false, 'UnPaid'],
  ['with a status that only hotels have', 'WaitConfirm', 'PreBilled', false, 'UnPaid'],
])('an order %s (%s, "%s")', (_, status, paymentStatus, canBePaid, expected) => {
  const order = { status, paymentStatus, passengers: seats(canBePaid) } as TrainOrder;
  expect(withKnownPayment(order).paymentStatus).toBe(expected);
});
