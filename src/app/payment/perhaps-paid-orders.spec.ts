import { TestBed } from '@angular/core/testing';
import { KeyValueStore } from '@app/core/session/key-value-store';
import { StorageService } from '@app/core/session/storage.service';
import { PerhapsPaidOrders } from './perhaps-paid-orders';

/** The app starts anew, with the values that are on the device. */
async function restart(): Promise<PerhapsPaidOrders> {
  const store = TestBed.inject(KeyValueStore);
  TestBed.resetTestingModule();
  TestBed.configureTestingModule({ providers: [{ provide: KeyValueStore, useValue: store }] });
  const orders = TestBed.inject(PerhapsPaidOrders);
  await new Promise(done => setTimeout(done));
  return orders;
}

it('after a reload, the app still knows the last payment, unless another identity has signed in', async () => {
  TestBed.inject(PerhapsPaidOrders).saveTransactionId('2', 't1');
  let orders = await restart();
  expect([orders.transactionIdOf('2'), orders.has('2')]).toEqual(['t1', false]);
  orders.add('2', true);
  orders = await restart();
  expect([orders.transactionIdOf('2'), orders.has('2'), orders.isJustPaid('2')]).toEqual([
    undefined,
    true,
    true,
  ]);
  await TestBed.inject(StorageService).clearUserToken();
  expect((await restart()).has('2')).toBe(false);
});
