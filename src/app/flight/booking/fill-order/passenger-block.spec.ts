/*
 * Runs hasRoom of PassengerBlock with the seats, counts and awaited ids of each row, and compares
 * both its answer and its toast. The stubs hold these numbers in signals, since the block reads
 * them through computed values.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ToastService } from '@app/core/feedback/toast.service';
import { FakeOverlays, provideOverlays } from '../../../../testing/overlays';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';
import { PassengerBlock } from './passenger-block';

/**
 * PassengerBlock is abstract, so it takes a subclass to create one.
 */
class Block extends PassengerBlock {}

// Adults, children and awaited ids use up seats, while infants count only towards the nine. With
// 10 seats, 5 adults and 4 infants, 5 seats are free but 9 people are chosen, so the limit
// refuses. With 2 seats, 1 adult and 1 awaited id, no seat is free.
it.each<[string, number, object, string | undefined, string[]?]>([
  ['an infant needs no free seat', 2, { adultCount: 1, childCount: 0, infantCount: 1 }, undefined],
  [
    'no passenger can be added once all seats are taken',
    2,
    { adultCount: 1, childCount: 1, infantCount: 0 },
    '余票不足',
  ],
  [
    'infants count towards the limit of nine passengers',
    10,
    { adultCount: 5, childCount: 0, infantCount: 4 },
    '最多添加9个乘客',
  ],
  [
    'a chosen passenger whose record still loads needs a seat',
    2,
    { adultCount: 1, childCount: 0, infantCount: 0 },
    '余票不足',
    ['8'],
  ],
  [
    'a chosen passenger whose record still loads counts towards the limit of nine passengers',
    10,
    { adultCount: 8, childCount: 0, infantCount: 0 },
    '最多添加9个乘客',
    ['8'],
  ],
])('the passenger section: %s', (_, seats, counts, refusal, awaited = []) => {
  const showToast = vi.fn();
  // Only the length of this list matters to hasRoom, so the entries of one kind can share an
  // object.
  const selectedPassengers = signal(Object.values(counts).flatMap(count => Array(count).fill({})));
  TestBed.configureTestingModule({
    providers: [
      provideOverlays(new FakeOverlays()),
      { provide: ToastService, useValue: { showToast } },
      { provide: FillOrderPassengers, useValue: { counts: signal(counts), selectedPassengers } },
      { provide: FlightFillOrderFeeService, useValue: { remainSeatNum: signal(seats) } },
    ],
  });
  // The fields of the block call inject, which throws outside an injection context.
  const block = TestBed.runInInjectionContext(() => new Block());
  block.awaitedIds.set(awaited);
  expect(block.hasRoom()).toBe(!refusal);
  expect(showToast.mock.calls).toEqual(refusal ? [[refusal]] : []);
});
