import { Component, booleanAttribute, input } from '@angular/core';

/**
 * The placeholder of a hotel list until its first page arrives. Each row is a single element with painted
 * bars, because many elements would take longer to draw than the hotels.
 */
@Component({
  selector: 'app-hotel-list-loading',
  template: `
    @if (showHeader()) {
      <div class="head"><i class="narrow"></i><i class="bar"></i><i class="round"></i></div>
    }
    @for (row of rows; track row) {
      <div class="row"></div>
    }
  `,
  styleUrl: './hotel-list-loading.component.scss',
  host: { role: 'status', 'aria-label': '正在加载...' },
})
export class HotelListLoadingComponent {
  readonly showHeader = input(false, { transform: booleanAttribute });
  protected readonly rows = Array.from({ length: 20 }, (_, index) => index);
}
