import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { DictionaryService } from '@app/shared/resources/dictionary.service';
import type { TrainOrderPassenger } from '../../order-records';
import { TrainTicketRowComponent } from './train-ticket-row.component';

it.each([
  ['secondSeat', '07车12F号', '二等座 07车12F号'],
  ['secondSeat', '05车无座', '二等座 05车无座'],
  ['noSeat', '05车无座', '05车无座'],
  ['noSeat', '05车', '05车无座'],
  ['noSeat', undefined, '无座'],
])('a ticket with the class "%s" and the seat "%s" shows "%s"', async (seatType, seatNo, expected) => {
  const getDictValueAsync = () => of({ nameCn: '二等座' });
  TestBed.overrideProvider(DictionaryService, { useValue: { getDictValueAsync } });
  const fixture = TestBed.createComponent(TrainTicketRowComponent);
  fixture.componentRef.setInput('passenger', { passengerName: '林知远', seatNo } as TrainOrderPassenger);
  fixture.componentRef.setInput('seatType', seatType);
  await fixture.whenStable();
  const seat = (fixture.nativeElement as HTMLElement).querySelector('.seat')!;
  expect(seat.textContent?.trim().replace(/\s+/g, ' ')).toBe(expected);
});
