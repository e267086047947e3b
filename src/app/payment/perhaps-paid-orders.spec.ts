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

it('the app still knows the last payment after a reload, and after the user has signed in anew', async () => {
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
  const storage = TestBed.inject(StorageService);
  // A sign-in through WeChat or with a login link removes the session before. A sign-in in DingTalk removes all data.
  await storage.clearUserToken();
  await storage.clear();
  expect([orders.has('2'), (await restart()).isJustPaid('2')]).toEqual([true, true]);
});
