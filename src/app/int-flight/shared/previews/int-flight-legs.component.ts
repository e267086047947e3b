/*
 * Draws a trip from top to bottom: for each segment the departure, the facts from the parent's
 * template, and the arrival. Before each segment but the first comes a line with the waiting time,
 * worked out from that segment and the previous one. Dates appear only where the day changes. A
 * departure shows its date if it differs from the previous arrival's date, and an arrival shows
 * its date if it differs from its own departure's. So a landing on 01-12 followed by a departure
 * on 01-13 puts "01-13" above the second departure time.
 */
import { NgTemplateOutlet, UpperCasePipe } from '@angular/common';
import { Component, TemplateRef, contentChild, input } from '@angular/core';
import { AcrossDaysPipe } from '@app/shared/format/pipes/across-days.pipe';
import { FormatDatePipe } from '@app/shared/format/pipes/format-date.pipe';
import { ResidenceTimePipe } from '@app/shared/format/pipes/residence-time.pipe';
import type { IntFlightSegment } from '../../search-records';

/**
 * Shows the flights of a trip and the waits between them. The parent component passes a template with the
 * details of a flight.
 */
@Component({
  selector: 'app-int-flight-legs',
  imports: [AcrossDaysPipe, FormatDatePipe, NgTemplateOutlet, ResidenceTimePipe, UpperCasePipe],
  template: `
    @for (segment of segments(); track $index) {
      @let previous = segments()[$index - 1];
      @if (previous) {
        <p class="wait">
          中转{{ segment.departure.cityName }} 停留时长 {{ segment | residenceTime: previous }}
        </p>
      }
      <div class="leg">
        <span class="when">
          @if (previous && previous.arrival.date !== segment.departure.date) {
            <small>{{ segment.departure.date | formatDate: 'MM-DD' }}</small>
          }
          <b>{{ segment.departure.time }}</b>
        </span>
        <span class="where">
          {{ segment.departure.airportCode | uppercase }} {{ segment.departure.airportName
          }}{{ segment.departure.terminal }}
        </span>
        <div class="facts">
          <ng-container *ngTemplateOutlet="facts(); context: { $implicit: segment }" />
        </div>
        <span class="when">
          @if (segment.arrival.date !== segment.departure.date) {
            <small>{{ segment.arrival.date | formatDate: 'MM-DD' }}</small>
          }
          <b>{{ segment.arrival.time }}</b>
        </span>
        <span class="where">
          {{ segment.arrival.airportCode | uppercase }} {{ segment.arrival.airportName
          }}{{ segment.arrival.terminal }}
          @let days = segment.departure.date | acrossDays: segment.arrival.date;
          @if (days > 0) {
            <em>+{{ days }}天</em>
          }
        </span>
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      font-size: 14px;
      font-variant-numeric: tabular-nums;
    }
    .leg {
      position: relative;
      display: grid;
      grid-template-columns: minmax(46px, max-content) 1fr;
      column-gap: 24px;

      &::before {
        position: absolute;
        grid-column: 2;
        top: 14px;
        bottom: 14px;
        left: -13px;
        border-left: 1px solid var(--mvr-outline);
        content: '';
      }
    }
    .when {
      align-self: end;
      text-align: end;
      white-space: nowrap;
    }
    small {
      display: block;
      color: var(--mvr-text-2);
      font-size: 12px;
      line-height: 1.2;
    }
    b {
      font-size: 17px;
      font-weight: 600;
    }
    .where {
      position: relative;
      align-self: end;
      line-height: 25px;
      overflow-wrap: anywhere;

      &::before {
        position: absolute;
        bottom: 9px;
        left: -16px;
        width: 5px;
        height: 5px;
        border: 1px solid var(--mvr-primary);
        border-radius: 50%;
        background: var(--mvr-card);
        content: '';
      }
    }
    em {
      color: var(--mvr-price-text);
      font-size: 12px;
      font-style: normal;
    }
    // The details are flex items. Each has a "|" in front; at the start of a line, it is outside the box and
    // hidden.
    .facts {
      display: flex;
      flex-wrap: wrap;
      grid-column: 2;
      margin-inline-start: -10px;
      padding: 6px 0;
      clip-path: inset(0 0 0 10px);
      color: var(--mvr-text-2);
      font-size: 12px;
      // Keep a word such as "经济舱" on one line.
      word-break: keep-all;
      overflow-wrap: anywhere;
    }
    :host ::ng-deep .facts > * {
      position: relative;
      padding-inline-start: 10px;
    }
    :host ::ng-deep .facts > span::before {
      position: absolute;
      left: 0;
      width: 10px;
      text-align: center;
      content: '|';
    }
    // Details that the gateway has left out get no "|".
    :host ::ng-deep .facts > span:empty {
      display: none;
    }
    .wait {
      margin: 10px 0;
      padding: 6px 12px;
      border-radius: 6px;
      background: var(--mvr-notice);
      color: var(--mvr-notice-text);
      font-size: 12px;
    }
  `,
})
export class IntFlightLegsComponent<Leg extends Pick<IntFlightSegment, 'departure' | 'arrival'>> {
  /**
   * Must be in travel order, because each wait and each change of date is worked out against the
   * entry before. The first segment has no such entry: the index -1 gives undefined, which hides
   * the waiting line and the departure date. An empty list renders nothing. The type parameter
   * asks only for departure and arrival, as this component reads no other fields; the rest is for
   * the parent's template.
   */
  readonly segments = input.required<readonly Leg[]>();
  /**
   * The first ng-template between the component's tags. It is required, so reading it fails if the
   * parent passes none. The template is rendered once per segment, and "let-segment" receives the
   * segment through $implicit. Its elements belong to the parent, so this component's styles reach
   * them only with ::ng-deep. Those styles expect each fact to be a span at the top level of the
   * template; other elements, such as a p, get no "|" in front.
   */
  protected readonly facts = contentChild.required<TemplateRef<{ $implicit: Leg }>>(TemplateRef);
}
