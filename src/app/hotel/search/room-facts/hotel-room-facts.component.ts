import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { HotelPictureSlidesComponent } from '../photos/picture-slides/hotel-picture-slides.component';

/** The details of a room that a sheet shows, before or after the booking. */
export interface HotelRoomFacts {
  pictures: readonly string[];
  area?: string;
  bedType?: string;
  floor?: string;
  windowType?: string;
  breakfast?: string;
  /** The cancellation terms. */
  rule?: string;
}

/**
 * The pictures and details of a room, without its name. Used in the two bottom sheets that describe a room,
 * before the booking and in an order. The sheets show the name as their title.
 */
@Component({
  selector: 'app-hotel-room-facts',
  imports: [HotelPictureSlidesComponent, ThrottleClickDirective],
  templateUrl: './hotel-room-facts.component.html',
  styleUrl: './hotel-room-facts.component.scss',
})
export class HotelRoomFactsComponent {
  readonly facts = input.required<HotelRoomFacts>();
  /** Emits the index of the tapped picture. */
  readonly pick = output<number>();
}
