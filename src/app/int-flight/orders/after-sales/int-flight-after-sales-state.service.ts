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

/** The order and the user's choices so far, shared by the pages for requesting a refund or a change. */
@Injectable() // provided by the pages
export class IntFlightAfterSalesState {
  private readonly router = inject(RouterService);
  private readonly storage = inject(StorageService);
  private readonly page = inject(DestroyRef);
  private readonly snapshot = inject(ActivatedRoute).snapshot;

  readonly orderId = this.snapshot.paramMap.get('orderId') ?? '';
  readonly type: FlightOperateType = this.snapshot.queryParams['type'];
  readonly title = getOperationTitle(this.type);
  /** Address of the order's detail page. The pages of a refund or a change are its direct children. */
  readonly orderUrl = this.router.trimLastSegment(this.router.getCurrentUrl());
  private readonly stored = this.read();
  readonly order = toSignal(from(this.stored));
  readonly reason = computed(() => this.order()?.applyReason ?? '');

  /**
   * Goes back to the order's detail page if this page lacks its data: the order isn't stored any more, for
   * example after a change of identity, or `isReady` returns false for it.
   */
  async leaveUnlessReady(isReady = (_order: IntFlightOrderDetail) => true): Promise<void> {
    const order = await this.stored;
    if (!(order && isReady(order)) && !this.page.destroyed) await this.router.backToOrder(this.orderUrl);
  }

  /**
   * Stores the user's reason or the ticked passengers together with the order. The next page reads them
   * there, even after a restart of the app. They aren't in the page address, because the reason may concern
   * the user's health.
   */
  async keep(
    choice: Pick<IntFlightOrderDetail, 'applyReason'> | Pick<IntFlightOrderDetail, 'passengers'>,
  ): Promise<void> {
    const order = await this.stored;
    if (order) await this.storage.saveValue(IntFlightDataKeys.order, { ...order, ...choice });
  }

  async forget(): Promise<void> {
    if (await this.read()) await this.storage.remove(IntFlightDataKeys.order);
  }

  /** Reads the stored order. Undefined if another browser tab has stored a different order since. */
  private async read(): Promise<IntFlightOrderDetail | undefined> {
    const order = await this.storage.getValue<IntFlightOrderDetail>(IntFlightDataKeys.order);
    return isSameId(order?.baseInfo.orderId, this.orderId) ? order : undefined;
  }
}
