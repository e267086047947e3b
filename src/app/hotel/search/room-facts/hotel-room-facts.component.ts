import { Component, input, output } from '@angular/core';
import { ThrottleClickDirective } from '@app/shared/format/directives/throttle-click.directive';
import { HotelPictureSlidesComponent } from '../photos/picture-slides/hotel-picture-slides.component';

/** What a sheet tells of a room, offered or booked. */
export interface HotelRoomFacts {
  pictures: readonly string[];
  area?: string;
  bedType?: string;
  floor?: string;
  windowType?: string;
  breakfast?: string;
  /** How and until when the room can be given back. */
  rule?: string;
}

/** The room in pictures and facts, below the head of a sheet. */
@Component({
  selector: 'app-hotel-room-facts',
  imports: [HotelPictureSlidesComponent, ThrottleClickDirective],
  templateUrl: './hotel-room-facts.component.html',
  styleUrl: './hotel-room-facts.component.scss',
})
export class HotelRoomFactsComponent {
  readonly facts = input.required<HotelRoomFacts>();
  /** A picture was tapped, counted from 0. */
  readonly pick = output<number>();
}
