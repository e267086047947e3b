/*
 * Finds the ticket for a refund item in an order, with its fees added as feeReturnInfo, through
 * sumRefundFees.
 */
import { Pipe, PipeTransform } from '@angular/core';
import { getLogger } from '@app/core/logging/logger';
import { FeeReturnInfo, RefundItem, RefundOrder, RefundTicket, sumRefundFees } from '../flight/refund-fees';

@Pipe({ name: 'returnPriceInfo' })
export class ReturnPriceInfoPipe implements PipeTransform {
  private readonly logger = getLogger('ReturnPriceInfoPipe');

  /**
   * The result keeps the fields of the caller's own ticket type, and may be undefined.
   */
  transform<Ticket extends RefundTicket>(
    item: RefundItem | null | undefined,
    order: RefundOrder<Ticket> | null | undefined,
  ): (Ticket & { feeReturnInfo: FeeReturnInfo }) | undefined {
    const ticket = sumRefundFees(item, order);
    this.logger.debug('transform', ticket);
    return ticket;
  }
}
