/*
 * Puts the shared booking widgets on one page and plays the part of a booking for them. The page
 * holds each choice in a signal, passes it down to the widget and updates it from the widget's
 * event, so a widget shows a new choice only after the page has accepted it. Nothing is loaded or
 * sent: all values are constants of this file.
 */
import { Component, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { InsuranceSelectorComponent } from '@app/booking/insurance/insurance-selector.component';
import type { SearchFilterGroup } from '@app/shared/format/search-filter-types';
import { FeeFootComponent } from '@app/shared/ui/fee-detail/fee-foot.component';
import { FilterLayerComponent } from '@app/shared/ui/search-filter/filter-layer.component';
import { TitleBarComponent } from '@app/shared/ui/title-bar/title-bar.component';
import { TravelTypeChoiceComponent } from '@app/shared/ui/travel-type-choice/travel-type-choice.component';
import { TripCardComponent } from '@app/shared/ui/trip-card/trip-card.component';

/**
 * Builds the items of one filter group. An entry for `noLimit` comes first and is selected because
 * its index is 0. The others use their text as both key and label. For the departure times, two
 * values thus give three items, with "不限时间" selected.
 */
const choices = (noLimit: string, ...values: string[]): SearchFilterGroup['items'] =>
  ['', ...values].map((key, index) => ({
    keyValue: { key, value: key || noLimit },
    isSelected: index === 0,
  }));

/** The widgets that the bookings of all products share, filled with a train's values. */
@Component({
  selector: 'app-booking-samples',
  imports: [
    FeeFootComponent,
    FilterLayerComponent,
    InsuranceSelectorComponent,
    IonButton,
    IonContent,
    TitleBarComponent,
    TravelTypeChoiceComponent,
    TripCardComponent,
  ],
  template: `
    <ion-header barTitle="预订组件" backUrl="/dev-kit">
      <ion-button slot="end" fill="clear" (click)="isFiltering.set(true)">筛选</ion-button>
    </ion-header>
    <ion-content>
      <app-travel-type-choice
        asksForChosen
        [isOnBusiness]="isOnBusiness()"
        [consequence]="consequence"
        (change)="isOnBusiness.set($event)"
      />
      <app-trip-card
        isTrain
        durationLabel="历时"
        from="呼和浩特东"
        to="上海虹桥"
        departure="2026-10-12 18:05:00"
        arrival="2026-10-13 07:28:00"
      >
        <span>G2462</span>
        <span class="mvr-tag">经停站</span>
      </app-trip-card>
      <app-insurance-selector
        hasPages
        [insurances]="insurances"
        [selected]="chosen()"
        [count]="2"
        (changeCheck)="chosen.set($event)"
        (openPage)="opened.set($event.code)"
      />
      <p class="mvr-card">保险详情：{{ opened() }}</p>
    </ion-content>
    <app-fee-foot noTotal="--" [hasDetails]="false">
      <ion-button>去付款</ion-button>
    </app-fee-foot>
    @if (isFiltering()) {
      <app-filter-layer [groups]="groups" (done)="isFiltering.set(false)" (cancel)="isFiltering.set(false)" />
    }
  `,
})
export class BookingSamplesPage {
  protected readonly isOnBusiness = signal(true);
  /**
   * The texts for both travel types go to the widget together, so the page need not swap them when
   * `isOnBusiness` changes.
   */
  protected readonly consequence = {
    OnBusiness: ['已填写的内容可能会被清空', '乘车人不可选择我的常用旅客', '支付方式根据系统配置'],
    OnPrivate: ['已填写的内容可能会被清空', '乘车人为我的常用旅客', '支付方式为个人支付'],
  };
  /**
   * The two entries differ on purpose of display: one has a price as text and a description, the
   * other a numeric price and no description.
   */
  protected readonly insurances = [
    {
      code: 'FLIGHT_ACCIDENT_20',
      price: '3',
      description: '乘车期间意外伤害最高赔付80万元，含意外医疗5万元',
    },
    { code: 'FLIGHT_DELAY_25', price: 10 },
  ];
  /**
   * Starts with the first insurance chosen. `slice` copies the array but not its entry, so the
   * chosen insurance is the same object as the one in `insurances`, which has to be initialized
   * above.
   */
  protected readonly chosen = signal(this.insurances.slice(0, 1));
  /**
   * Holds the code of the insurance whose details the user asked for. The page prints it instead
   * of opening anything.
   */
  protected readonly opened = signal('');
  /**
   * The filter layer exists only while this is true, so each opening creates a new one. Finishing
   * and cancelling both just close it, and the page reads no filter from the event.
   */
  protected readonly isFiltering = signal(false);
  /**
   * The `map` at the end adds the group's own `isSelected`, which is separate from that of its
   * items: a group starts unselected although its first item is selected.
   */
  protected readonly groups: SearchFilterGroup[] = [
    { filterName: '车型', items: choices('不限车型', '高铁(G/C)', '动车(D)', '普通(Z/T/K)') },
    { filterName: '出发时间', items: choices('不限时间', '06:00-12:00', '12:00-18:00') },
    { filterName: '出发车站', items: choices('不限车站', '呼和浩特', '呼和浩特东') },
  ].map(group => ({ ...group, isSelected: false }));
}
