/*
 * Renders the text part of a row: the name with its tags, a line of facts, the return rule and the
 * kind of confirmation. The area and the direct-connect tag come from `room`, everything else from
 * `plan`. So the same component serves as the head of a room, named after the room, and as the
 * line of a single plan, named after the plan. It has no outputs, and the row around it handles
 * the taps.
 */
import { Component, computed, input } from '@angular/core';
import type { HotelRatePlan, HotelRoom } from '../../../records';

/**
 * The name and details of a rate plan. A tap anywhere in the row opens the plan. For keyboard users the name
 * is a button, whose click bubbles up to the row.
 */
@Component({
  selector: 'app-hotel-plan-lines',
  template: `
    <p class="head">
      <button type="button" class="name">{{ name() }}</button>
      @if (plan()?.protocolCode) {
        <img src="assets/icon/hotel/contract-tag.svg" alt="协议价" />
      }
      @if (room().directConnect) {
        <img src="assets/icon/hotel/direct-connect.svg" alt="直营" />
      }
    </p>
    @if (facts().length) {
      <p class="facts">
        @for (fact of facts(); track $index) {
          <span class="fact">{{ fact }}</span>
        }
      </p>
    }
    @if (plan(); as plan) {
      <p>
        @if (plan.promotionType === 'MtPlatformMember') {
          <span class="member">会员价</span> |
        }
        {{ plan.returnRule }}
      </p>
      <p [class.now]="plan.wasImmediateConfirm">
        <img src="assets/icon/hotel/flash.svg" alt="" />{{
          plan.wasImmediateConfirm ? '立即确认' : '非立即确认'
        }}
      </p>
    }
  `,
  styles: `
    :host {
      display: block;
      flex: 1;
      min-width: 0;
      color: var(--mvr-text-2);
      font-size: 12px;
    }
    p {
      margin: 2px 0 0;
      overflow-wrap: anywhere;

      img {
        height: 14px;
        vertical-align: -2px;
      }
    }
    .head {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      column-gap: 6px;
      margin: 0;
    }
    .name {
      padding: 0;
      border: 0;
      background: none;
      color: var(--mvr-text);
      font: inherit;
      font-size: 15px;
      font-weight: 600;
      text-align: start;
    }
    // Each fact has a dot in front; at the start of a line the dot is outside the box and hidden.
    .facts {
      display: flex;
      flex-wrap: wrap;
      margin-inline-start: -12px;
      clip-path: inset(0 0 0 12px);
    }
    .fact {
      position: relative;
      padding-inline-start: 12px;

      &::before {
        position: absolute;
        left: 0;
        width: 12px;
        text-align: center;
        content: '·';
      }
    }
    .member {
      color: var(--mvr-notice-text);
    }
    .now {
      color: var(--mvr-success-text);
    }
    p:not(.now) > img[alt=''] {
      filter: grayscale(1);
    }
  `,
})
export class HotelPlanLinesComponent {
  readonly name = input.required<string>();
  readonly room = input.required<HotelRoom>();
  /**
   * Required, yet it may be undefined: a parent must bind it even for a room without plans. Then
   * only the name, the direct-connect tag and the area can appear.
   */
  readonly plan = input.required<HotelRatePlan | undefined>();

  protected readonly facts = computed(() => {
    const { area } = this.room();
    // Without a plan, the empty object keeps the destructuring from throwing. The three values are
    // then undefined and are dropped by the filter below.
    const { breakfast, bedType, windowType } = this.plan() ?? {};
    // The `&&` keeps a missing area falsy, where the template string alone would give
    // "undefinedm²". For example, an area of 25, no breakfast text, the bed type "大床" and no
    // window type give "25m²" and "大床". If nothing is left, the template drops the whole
    // paragraph. Two facts could have the same text, so the template tracks them by index.
    return [area && `${area}m²`, breakfast, bedType, windowType].filter(Boolean);
  });
}
