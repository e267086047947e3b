/*
 * Loads the payment channels that the gateway offers for an order, keeps those allowed for the
 * user's `corpType`, and holds the user's choice in signals. Saved bank cards are requested only
 * afterwards, if card payment is among the channels kept. No payment starts here: `canPay` tells
 * whether something is chosen, and `getSelect` hands the choice out.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, type OnInit, computed, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { combineLatest, take } from 'rxjs';
import { CorpType, PaymentChannel, type ProductType } from '@app/core/constants';
import { BusinessErrorHandler } from '@app/core/http/business-error-handler';
import { getLogger } from '@app/core/logging/logger';
import { AuthService } from '@app/core/session/auth.service';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { CardNoShowPipe } from '@app/shared/format/pipes/card-no-show.pipe';
import { DictValuePipe } from '@app/shared/format/pipes/dict-value.pipe';
import { CustomerBankCardHttpService } from '../customer-bankcard-http.service';
import { PaymentHttpService } from '../payment-http.service';
import type { CustomerBankCard, PaymentChannelEntry } from '../records';

/**
 * A `corpType` other than `gpSk`, or an undefined one, leaves WeChat as the only channel, which
 * also keeps the saved cards from being loaded.
 */
const channelsOf = (corpType?: string): readonly PaymentChannel[] =>
  corpType === CorpType.gpSk ? [PaymentChannel.Wechatpay, PaymentChannel.Bill99] : [PaymentChannel.Wechatpay];

/** The list of payment channels and saved bank cards in the pay sheet. */
@Component({
  selector: 'app-select-payment',
  imports: [AsyncPipe, CardNoShowPipe, DictValuePipe, IonSkeletonText, ThrottleClickDirective],
  templateUrl: './select-payment.component.html',
  styleUrl: './select-payment.component.scss',
})
export class SelectPaymentComponent implements OnInit {
  readonly orderId = input.required<string>();
  readonly bizType = input.required<ProductType>();

  private readonly logger = getLogger('SelectPaymentComponent');
  private readonly http = inject(PaymentHttpService);
  private readonly cards = inject(CustomerBankCardHttpService);
  private readonly auth = inject(AuthService);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly channels = signal<readonly PaymentChannelEntry[]>([]);
  protected readonly bankCards = signal<readonly CustomerBankCard[]>([]);
  /**
   * Describes the request for the channels only. The cards load later and don't change it.
   */
  protected readonly state = signal<'loading' | 'loaded' | 'failed'>('loading');
  protected readonly currentChannel = signal<PaymentChannelEntry | undefined>(undefined);
  protected readonly currentCard = signal<CustomerBankCard | undefined>(undefined);
  /**
   * Becomes true without a tap once a channel has loaded, because `show` selects the first one.
   */
  readonly canPay = computed(() => !!(this.currentChannel() || this.currentCard()));

  /**
   * Required inputs throw when they are read before Angular has set them, so loading starts here
   * and not in the constructor.
   */
  ngOnInit(): void {
    this.getAllChannel();
  }

  protected getAllChannel(): void {
    this.state.set('loading');
    // Emits once both the channels and `corpType` are known. `take(1)` then ends the subscription,
    // so a later change of `corpType$` neither rebuilds the list nor resets the user's choice.
    combineLatest([this.http.getPaymentChannels(this.bizType(), this.orderId()), this.auth.corpType$])
      .pipe(take(1), takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: ([groups, corpType]) => {
          const allowed = channelsOf(corpType);
          const all = (groups ?? []).flatMap(group => group.channels ?? []);
          this.show(all.filter(({ channel }) => allowed.includes(channel)));
        },
        error: (error: unknown) => {
          this.state.set('failed');
          BusinessErrorHandler.handleError(error, 'getAll', this.logger);
        },
      });
  }

  getSelect(): { channel?: PaymentChannelEntry; card?: CustomerBankCard } {
    return { channel: this.currentChannel(), card: this.currentCard() };
  }

  /**
   * Writes both signals, so the argument that is left out clears the earlier choice: picking a
   * card unsets the channel, and the reverse.
   */
  protected onItemSelect(channel?: PaymentChannelEntry, card?: CustomerBankCard): void {
    this.currentChannel.set(channel);
    this.currentCard.set(card);
  }

  private show(channels: readonly PaymentChannelEntry[]): void {
    this.channels.set(channels);
    this.state.set('loaded');
    // With an empty list this is undefined, and the state is still `loaded`, not `failed`.
    this.currentChannel.set(channels[0]);
    if (channels.some(({ channel }) => channel === PaymentChannel.Bill99)) this.getBankCards();
  }

  private getBankCards(): void {
    this.cards
      .search()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: cards => this.bankCards.set(cards ?? []),
        // The channels stay usable if the cards can't be loaded.
        error: (error: unknown) => BusinessErrorHandler.handleError(error, 'getBankCards', this.logger),
      });
  }
}
