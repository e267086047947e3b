/*
 * Draws empty shapes for the head and the rows and has no inputs, so the parent decides when it
 * appears and goes away. The shapes have no text, so the `status` role and the label tell a screen
 * reader that the page is loading.
 */
import { Component } from '@angular/core';

/** The placeholder of a hotel and its rooms until they have loaded. */
@Component({
  selector: 'app-hotel-room-loading',
  template: `
    <i class="picture"></i>
    <div class="head">
      <i style="width: 80%"></i><i style="width: 30%"></i>
      <div class="line"><i style="width: 45%"></i><i style="width: 25%"></i></div>
    </div>
    @for (row of rows; track row) {
      <div class="row">
        <i class="thumb"></i>
        <div><i style="width: 50%"></i><i style="width: 80%"></i><i style="width: 30%"></i></div>
        <div class="price"><i></i><i></i></div>
      </div>
    }
  `,
  styleUrl: './hotel-room-loading.component.scss',
  host: { slot: 'fixed', role: 'status', 'aria-label': '正在加载...' },
})
export class HotelRoomLoadingComponent {
  /**
   * The numbers 0 to 19. The template uses them only as distinct keys for `track`.
   */
  protected readonly rows = Array.from({ length: 20 }, (_, index) => index);
}
