import { Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { PopWindowService } from '@app/core/feedback/pop-window.service';
import type { OverrunControlType } from '@app/core/constants/api-enums';
import { HotelOverrunReasonModalComponent } from '@app/policy/hotel-overrun-reason-modal/hotel-overrun-reason-modal.component';
import type { HotelTravellerPolicyCheck } from '@app/policy/records';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { excessInYuan, inYuan } from '@app/shared/format/money';
import { NameUtils } from '@app/shared/format/names/name-utils';
import { NamePipe } from '@app/shared/format/pipes/name.pipe';
import { ChoiceRowComponent } from '@app/shared/ui/choice-row/choice-row.component';
import { type GuestSlots, guestsOf } from '../guest-slots';
import { HotelPlaceOrderUtils } from '../hotel-place-order-utils';
import type { HotelBookingGuest, HotelEmployeeGuest, HotelPolicyInvalidInfo } from '../../order-records';
import { GuestPolicyChecks } from './guest-policy-checks';

const remindTexts: Readonly<Partial<Record<OverrunControlType, string>>> = {
  WarningOnly: '超标无需授权',
  Forbidden: '超标禁止下单',
  WarningAndAuthorize: '需要授权',
  AuthorizeCompulsively: '需要授权',
};

function infoOf(check: HotelTravellerPolicyCheck): HotelPolicyInvalidInfo {
  const { dayPriceLimit, dayPriceOverrun, overrunPolicyOption } = check;
  return {
    tips: `差旅标准额度${inYuan(dayPriceLimit)}，超出额度${excessInYuan(dayPriceOverrun)}元`,
    dayPriceLimit,
    dayPriceOverrun,
    hotelOverrunOption: overrunPolicyOption,
  };
}

/** Lists the guests whose room costs more than the travel policy allows, and asks for the reason. */
@Component({
  selector: 'app-hotel-overrun-info',
  imports: [ChoiceRowComponent, NamePipe, ThrottleClickDirective],
  templateUrl: './hotel-overrun-info.component.html',
  styleUrl: './hotel-overrun-info.component.scss',
})
export class HotelOverrunInfoComponent {
  /** The guests of each room, all of them colleagues. */
  readonly guests = input.required<GuestSlots<HotelBookingGuest>>();
  readonly cityCode = input<string>();
  readonly totalDays = input(0);
  /** The price of one room for the whole stay. */
  readonly singleRoomFee = input(0);

  protected readonly excessInYuan = excessInYuan;
  protected readonly inYuan = inYuan;
  private readonly windows = inject(PopWindowService);
  private readonly policyChecks = new GuestPolicyChecks();
  /**
   * Why the user books a room that costs more than the travel policy allows. Applies to all guests of the
   * order.
   */
  readonly overPriceReasonText = signal('');
  /** The guests at the time when the user chose the reason. */
  private readonly guestsOfReason = signal<readonly HotelEmployeeGuest[]>([]);

  private readonly people = computed(() => guestsOf(this.guests()) as HotelEmployeeGuest[]);
  /** The guests with the results of their policy checks. */
  readonly customerList = computed(() => {
    const overPriceReasonText = this.overPriceReasonText();
    // The user chooses one reason for all guests. Once the guests have changed, only those whose room is too
    // expensive keep it. If none is any more, the form hides the reason.
    const isOver = this.people().some(guest => this.policyChecks.of(guest)?.overrun);
    const isForAll = isOver && this.guestsOfReason() === this.people();
    return this.people().map((guest): HotelEmployeeGuest => {
      const check = this.policyChecks.of(guest);
      const hasReason = !!overPriceReasonText && (isForAll || !!check?.overrun);
      return {
        ...guest,
        ...(check?.overrun && { policyInvalidInfo: infoOf(check) }),
        ...(hasReason && { overPriceReasonText }),
      };
    });
  });
  protected readonly isShowOverrunReason = computed(() =>
    this.customerList().some(guest => guest.policyInvalidInfo),
  );
  protected readonly isOverrunForbiddenBooking = computed(() =>
    HotelPlaceOrderUtils.checkOverrunCannotBook(this.customerList()),
  );
  /** Whether every guest has been checked against the travel policy. The order is not sent before that. */
  readonly isChecked = computed(() => this.people().every(guest => this.policyChecks.of(guest)));
  readonly isChecking = computed(() => this.people().some(guest => this.policyChecks.isChecking(guest)));

  constructor() {
    effect(() => {
      const people = this.people();
      untracked(() => this.policyChecks.check(people, this.stay()));
    });
  }

  getCustomers(): HotelEmployeeGuest[] {
    return this.customerList();
  }

  /** Returns the error message that prevents the order, or undefined. */
  checkOverrunValid(): string | undefined {
    if (!this.isShowOverrunReason()) return undefined;
    // If the policy forbids the room, a reason doesn't help.
    if (this.isOverrunForbiddenBooking()) return `${this.forbiddenNames()}超标禁止下单`;
    return this.overPriceReasonText() ? undefined : '请选择超标原因';
  }

  /** Repeats the policy checks whose request failed. */
  checkAgain(): void {
    this.policyChecks.check(this.people(), this.stay(), true);
  }

  /** Names the guests whose travel policy forbids the room. Empty if the order has only one guest. */
  private forbiddenNames(): string {
    const guests = this.customerList();
    const banned = guests.filter(guest => HotelPlaceOrderUtils.checkOverrunCannotBook([guest]));
    return guests.length > 1 ? banned.map(guest => NameUtils.getName(guest)).join('、') : '';
  }

  protected overrunRemindText({ hotelOverrunOption }: HotelPolicyInvalidInfo): string {
    return (hotelOverrunOption && remindTexts[hotelOverrunOption]) ?? '';
  }

  protected async chooseReason(): Promise<void> {
    const { data } = await this.windows.show<{ overrunReason?: string }>(
      {
        component: HotelOverrunReasonModalComponent,
        componentProps: { overPriceReasonText: this.overPriceReasonText() },
        cssClass: 'modal-bottom',
      },
      false,
    );
    if (!data?.overrunReason) return;
    this.overPriceReasonText.set(data.overrunReason);
    this.guestsOfReason.set(this.people());
  }

  private stay() {
    return {
      cityCode: this.cityCode() ?? '',
      days: this.totalDays(),
      totalRoomFee: this.singleRoomFee(),
    };
  }
}
