/*
 * Passes numbers to `Dialler.callNumber` and compares the `tel:` address that reaches the replaced
 * `InstalledApps`.
 */
import { TestBed } from '@angular/core/testing';
import { Dialler } from './dialler';
import { InstalledApps } from './installed-apps';

// The last number keeps its zero in brackets, since it starts with neither "+" nor "00".
it.each([
  ['+44 (0)20 7946 0018', 'tel:+442079460018'],
  ['0044（0）20 7946 0018', 'tel:00442079460018'],
  ['+65 6123 4500', 'tel:+6561234500'],
  ['(010) 6512-3456', 'tel:01065123456'],
])('the phone number %s is dialled as %s', async (number, address) => {
  const open = vi.fn().mockResolvedValue(true);
  TestBed.configureTestingModule({ providers: [{ provide: InstalledApps, useValue: { open } }] });
  await TestBed.inject(Dialler).callNumber(number);
  expect(open).toHaveBeenCalledWith(address);
});
