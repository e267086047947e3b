import { Component, booleanAttribute, input } from '@angular/core';

/**
 * Stands in place of a hotel list until its first page arrives. Plain boxes: a filter has to answer at once, and a
 * hundred elements of the framework would take longer to draw than the hotels.
 */
@Component({
  selector: 'app-hotel-list-loading',
  template: `
    @if (showHeader()) {
      <div class="head"><i class="narrow"></i><i class="bar"></i><i class="round"></i></div>
    }
    @for (row of rows; track row) {
      <div class="row">
        <i class="picture"></i>
        <div><i></i><i style="width: 50%"></i><i style="width: 60%"></i><i style="width: 70%"></i></div>
        <i class="price"></i>
      </div>
    }
  `,
  styleUrl: './hotel-list-loading.component.scss',
  host: { role: 'status', 'aria-label': '正在加载...' },
})
export class HotelListLoadingComponent {
  readonly showHeader = input(false, { transform: booleanAttribute });
  protected readonly rows = Array.from({ length: 20 }, (_, index) => index);
}
