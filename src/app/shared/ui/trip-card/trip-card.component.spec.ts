/*
 * Checks the day texts of a trip around the 06:00 limit for trains.
 */
import { TestBed } from '@angular/core/testing';
import { TripCardComponent } from './trip-card.component';

it.each([
  ['a train at night', true, '00:20', '周日凌晨'],
  ['a train just before six', true, '05:59', '周日凌晨'],
  ['a train from six on', true, '06:00', '周日'],
  ['a train late in the evening', true, '23:50', '周日'],
  ['a flight at night', false, '00:20', '周日'],
])('the day of %s', async (_, isTrain, time, day) => {
  const fixture = TestBed.createComponent(TripCardComponent);
  const trip = {
    from: '上海',
    to: '南京',
    departure: `2024-01-07 ${time}:00`,
    arrival: '2024-01-08 12:00:00',
  };
  for (const [name, value] of Object.entries({ ...trip, isTrain })) {
    fixture.componentRef.setInput(name, value);
  }
  await fixture.whenStable();
  // The selector takes only notes right after a time, so the one in the middle column is left out.
  const days = [...fixture.nativeElement.querySelectorAll('.mvr-time + .mvr-note')];
  // The arrival is at noon, so it gets no addition even for a train.
  expect(days.map(({ textContent }) => textContent.trim())).toEqual([`01月07日 ${day}`, '01月08日 周一']);
});
