/*
 * Lays out a trip in three columns: departure, projected content with the duration, and arrival.
 * The pipes turn the two time strings into clock time, date and weekday, and `nightText` adds to
 * the weekday where needed. The small "+" number beside the arrival time appears only if
 * `acrossDays` gives something other than 0 or null. A projected `footer` goes below the columns.
 */
import { Component, booleanAttribute, input } from '@angular/core';
import { dateText } from '../../format/dates/day-text';
import { AcrossDaysPipe } from '../../format/pipes/across-days.pipe';
import { DurationPipe } from '../../format/pipes/duration.pipe';
import { FormatDatePipe } from '../../format/pipes/format-date.pipe';
import { FormatDayPipe } from '../../format/pipes/format-day.pipe';

/** The name of an airport may break before "国际" and "机场T2", but not inside them. */
const placeText = (place?: string): string | undefined =>
  place?.replace(/国际|机场\w*/g, word => [...word].join('\u2060'));

/**
 * Shows where and when a trip starts and ends. The content of this element, such as the train number, is
 * shown between the two.
 */
@Component({
  selector: 'app-trip-card',
  imports: [AcrossDaysPipe, DurationPipe, FormatDatePipe, FormatDayPipe],
  template: `
    <div class="trip">
      <div>
        <span class="place">{{ placeText(from()) }}</span>
        <span class="mvr-time">{{ departure() | formatDate: 'HH:mm' }}</span>
        <span class="mvr-note">
          {{ departure() | formatDate: 'MM月DD日' }} {{ departure() | formatDay }}{{ nightText(departure()) }}
        </span>
      </div>
      <div class="middle mvr-note">
        <ng-content />
        @if (hasDuration()) {
          <span>{{ durationLabel() }}{{ departure() | duration: arrival() }}</span>
        }
      </div>
      <div>
        <span class="place">{{ placeText(to()) }}</span>
        <span class="mvr-time">
          {{ arrival() | formatDate: 'HH:mm' }}
          @if (departure() | acrossDays: arrival(); as days) {
            <sup>+{{ days }}</sup>
          }
        </span>
        <span class="mvr-note">
          {{ arrival() | formatDate: 'MM月DD日' }} {{ arrival() | formatDay }}{{ nightText(arrival()) }}
        </span>
      </div>
    </div>
    <ng-content select="footer" />
  `,
  styles: `
    :host {
      display: block;
    }
    .trip {
      display: grid;
      grid-template-columns: 1fr auto 1fr;
      gap: 4px;
      text-align: center;

      > div {
        display: flex;
        flex-direction: column;
        gap: 4px;
        min-width: 0;
      }
    }
    .place {
      font-size: 14px;
      overflow-wrap: anywhere;
    }
    .mvr-note {
      word-break: keep-all;
    }
    .mvr-time {
      position: relative;
      align-self: center;
    }
    sup {
      position: absolute;
      top: -4px;
      left: 100%;
      color: var(--mvr-danger-text);
      font-size: 11px;
      line-height: 1;
    }
    .middle {
      align-items: center;
      justify-content: center;
    }
  `,
  host: { class: 'mvr-card' },
})
export class TripCardComponent {
  readonly from = input.required<string>();
  readonly to = input.required<string>();
  /**
   * A text such as "2024-01-07 00:20:00". The duration and the number of days are taken from here
   * to `arrival`.
   */
  readonly departure = input.required<string>();
  readonly arrival = input.required<string>();
  /**
   * Has no `booleanAttribute` transform, unlike `isTrain`, so it needs a binding: the plain text
   * "false" would count as true.
   */
  readonly hasDuration = input(true);
  /**
   * Stands directly before the duration, without a space, and is hidden with it if `hasDuration`
   * is false.
   */
  readonly durationLabel = input('');
  /** Adds "凌晨" to the day of a time before 06:00. Users would take "00:20 明天" for tomorrow night. */
  readonly isTrain = input(false, { transform: booleanAttribute });
  /**
   * The template can only reach members of the class, so the function is made one.
   */
  protected readonly placeText = placeText;

  protected nightText(time: string): string {
    // Matches the hours 00 to 05: "05:59" gives "05" and the addition, "06:00" gives "06" and an
    // empty text. Without `isTrain`, the result is empty at any hour.
    return this.isTrain() && /^0[0-5]/.test(dateText(time, 'HH')) ? '凌晨' : '';
  }
}
