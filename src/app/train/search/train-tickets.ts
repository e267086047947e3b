import { Pipe, type PipeTransform } from '@angular/core';
import { TrainSaleFlag } from '@app/core/constants';
import type { TrainInfo, TrainTicket } from '../search-records';

/** Fills in the lists, numbers and texts that the gateway may have left out of a train. */
export function completedTrain(train: TrainInfo): TrainInfo {
  const tickets = (train.tickets ?? []).map(ticket => ({ ...ticket, seats: ticket.seats ?? 0 }));
  // A train without seat classes has no tickets to buy.
  const { trainClass = '', trainClassName = '' } = train;
  return { ...train, trainClass, trainClassName, tickets, canBuyNow: train.canBuyNow && !!tickets.length };
}

/** Text for the number of tickets left, in the style of 12306. */
export function getRestSeatsInfo(seats: number): string {
  if (seats <= 0) return '无票';
  return seats > 20 ? '有票' : `${seats}张`;
}

/** Name of a seat class, and text for the number of tickets left. */
@Pipe({ name: 'restSeat' })
export class RestSeatPipe implements PipeTransform {
  transform({ seatName, seats }: TrainTicket): [name: string, rest: string] {
    return [seatName, getRestSeatsInfo(seats)];
  }
}

/** CSS class for the number of tickets left. */
@Pipe({ name: 'seatColor' })
export class SeatColorPipe implements PipeTransform {
  transform(seats: number): string {
    if (seats <= 0) return 'ticket-none';
    return seats > 5 ? 'ticket-normal' : 'ticket-less';
  }
}

/** Text that the train list shows instead of the seat classes if the train isn't on normal sale. */
@Pipe({ name: 'saleTip' })
export class SaleTipPipe implements PipeTransform {
  transform({ saleFlag, saleDateTime = '' }: Pick<TrainInfo, 'saleFlag' | 'saleDateTime'>): string {
    switch (saleFlag) {
      case TrainSaleFlag.unSale:
        return `未开售，发售时间:${saleDateTime}`;
      case TrainSaleFlag.temporary:
        return `暂售至:${saleDateTime}`;
      case TrainSaleFlag.stop:
        return '列车停运';
      default:
        return '';
    }
  }
}
