/*
 * Checks which icon and heading the pay page derives from the state of a payment, without
 * rendering its template.
 */
import { TestBed } from '@angular/core/testing';
import { TrainPayOrderPage } from './train-pay-order.page';
import { TrainPayOrderService } from './train-pay-order.service';

const payable = { isPaid: false, canBePaid: true, secondsToPay: 60 };

it.each([
  ['can be paid', payable, 'train/success-blue.png', '占座成功，请确认支付'],
  ['is a free ticket change', { ...payable, isFreeChange: true }, 'train/success-blue.png', '占座成功'],
  ['is paid', { isPaid: true, canBePaid: false, secondsToPay: 0 }, 'train/success-blue.png', '订单已支付'],
  [
    'cannot be paid yet',
    { ...payable, canBePaid: false },
    'hotel/pay-wait.svg',
    '暂不能支付，请查看订单状态',
  ],
  [
    'has not been paid in time',
    { isPaid: false, canBePaid: false, secondsToPay: 0 },
    'hotel/pay-failure.svg',
    '已超出订单支付时间，订单已取消',
  ],
])('the icon and the heading of an order that %s', (_, state, icon, text) => {
  const payment = {
    order: () => ({}),
    isPaid: () => state.isPaid,
    canBePaid: () => state.canBePaid,
    // The presence of the key counts, not its value. Only the second case has it.
    isFreeChange: () => 'isFreeChange' in state,
    time: { toPay: () => state.secondsToPay },
  };
  const providers = [{ provide: TrainPayOrderService, useValue: payment }];
  // The page provides the payment service itself, so the fake has to replace the component's own
  // providers. A provider of the test module would be shadowed by them.
  TestBed.overrideComponent(TrainPayOrderPage, { set: { template: '', imports: [], providers } });
  const page = TestBed.createComponent(TrainPayOrderPage).componentInstance;
  // The bracket notation reaches the protected signal.
  expect(page['state']()).toEqual({ icon, text });
});
