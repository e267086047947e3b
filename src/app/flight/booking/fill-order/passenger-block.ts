import { computed, inject, signal } from '@angular/core';
import { AlertService } from '@app/core/feedback/alert.service';
import { ToastService } from '@app/core/feedback/toast.service';
import type { FlightPassenger } from '../../shared/booking-records';
import { FillOrderPassengers } from './fill-order-passengers';
import { FlightFillOrderFeeService } from './flight-fill-order-fee.service';

const maxPassengers = 9;

/** Shared by the passenger sections of all flight booking forms. */
export abstract class PassengerBlock {
  private readonly list = inject(FillOrderPassengers);
  protected readonly fees = inject(FlightFillOrderFeeService);
  protected readonly alert = inject(AlertService);
  private readonly toast = inject(ToastService);

  /** The ids of chosen passengers whose records are still loading. Each of them needs a seat, too. */
  readonly awaitedIds = signal<readonly string[]>([]);

  /** How many seats are left for further passengers. Infants need no seat. */
  protected readonly freeSeats = computed(() => {
    const { adultCount, childCount } = this.list.counts();
    return this.fees.remainSeatNum() - adultCount - childCount - this.awaitedIds().length;
  });

  removeTraveler(passenger: FlightPassenger, index: number): void {
    void this.alert.showAlertWithCustomOptions({
      title: `确定删除${this.nameOf(passenger)}？`,
      noText: '取消',
      okText: '删除',
      okCallback: () => this.list.removePassenger(index),
    });
  }

  /**
   * The passenger's name in the question "确定删除…？". The form for private trips of government users
   * overrides this: it shows the Chinese name, even if the ticket has the English one.
   */
  protected nameOf({ passengerName }: FlightPassenger): string {
    return passengerName;
  }

  /** Returns false and shows a toast when no more passengers can be added. */
  hasRoom(): boolean {
    const chosen = this.list.selectedPassengers().length + this.awaitedIds().length;
    const hasSeat = this.freeSeats() > 0;
    if (hasSeat && chosen < maxPassengers) return true;
    void this.toast.showToast(hasSeat ? `最多添加${maxPassengers}个乘客` : '余票不足');
    return false;
  }
}
