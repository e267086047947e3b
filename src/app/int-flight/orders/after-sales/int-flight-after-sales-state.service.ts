import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { from } from 'rxjs';
import { IntFlightDataKeys } from '@app/core/constants/storage-keys';
import { RouterService } from '@app/core/navigation/router.service';
import { isSameId } from '@app/core/navigation/same-id';
import { StorageService } from '@app/core/session/storage.service';
import type { FlightOperateType } from '@app/policy/corp-product-policy.service';
import { getOperationTitle } from './after-sales-rules';
import type { IntFlightOrderDetail } from '../../order-records';

/** What a page of a refund or a change knows from those before it. */
@Injectable() // provided by the pages
export class IntFlightAfterSalesState {
  private readonly router = inject(RouterService);
  private readonly storage = inject(StorageService);
  private readonly page = inject(DestroyRef);
  private readonly snapshot = inject(ActivatedRoute).snapshot;

  readonly orderId = this.snapshot.paramMap.get('orderId') ?? '';
  readonly type: FlightOperateType = this.snapshot.queryParams['type'];
  readonly title = getOperationTitle(this.type);
  /** All these pages stand right below the order. */
  readonly orderUrl = this.router.trimLastSegment(this.router.getCurrentUrl());
  private readonly stored = this.read();
  readonly order = toSignal(from(this.stored));
  readonly reason = computed(() => this.order()?.applyReason ?? '');

  /** Who has lost the order, such as by a change of identity, finds nothing to choose here: it begins at the order. */
  async needOrder(isReady = (_order: IntFlightOrderDetail) => true): Promise<void> {
    const order = await this.stored;
    if (!(order && isReady(order)) && !this.page.destroyed) await this.router.backToOrder(this.orderUrl);
  }

  /** For the next page, also after a new start. No address shows it: the reason may tell of somebody's health. */
  async keep(
    choice: Pick<IntFlightOrderDetail, 'applyReason'> | Pick<IntFlightOrderDetail, 'passengers'>,
  ): Promise<void> {
    const order = await this.stored;
    if (order) await this.storage.saveValue(IntFlightDataKeys.order, { ...order, ...choice });
  }

  async forget(): Promise<void> {
    if (await this.read()) await this.storage.remove(IntFlightDataKeys.order);
  }

  /** Another order may have been opened since, in another tab. */
  private async read(): Promise<IntFlightOrderDetail | undefined> {
    const order = await this.storage.getValue<IntFlightOrderDetail>(IntFlightDataKeys.order);
    return isSameId(order?.baseInfo.orderId, this.orderId) ? order : undefined;
  }
}
